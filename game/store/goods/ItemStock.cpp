#include "game/store/goods/ItemStock.h"

#include <algorithm>

#include "game/stage/FetchAll.h"
#include "game/stage/ResourceItemManager.h"
#include "game/stage/ResourceObjectPool.h"
#include "game/store/goods/ResourceScaler.h"

namespace game {

using engine::SceneObject;

namespace {

void StopGrowing(SceneObject& object) {
  if (auto* scaler = object.Find<ResourceScaler>()) SceneObject::DestroyNow(*scaler);
}

void LayDown(SceneObject& object, SceneObject& slot) {
  object.SetParent(&slot, false);
  object.SetLocalPosition({0, 0, 0});
  object.SetLocalAngles({0, 0, 0});
}

}  // namespace

void ItemStock::Init(int itemId, ItemObjects slots, Looks looks) {
  itemId_ = itemId;
  slots_ = std::move(slots);
  const auto* catalogue = ResourceItemManager::Instance();
  isNatural_ = looks == Looks::Growing && catalogue && catalogue->HasNaturalModel(itemId);
}

void ItemStock::ShowOwnObjects(ItemObjects objects) {
  ownObjects_ = std::move(objects);
  for (size_t i = 0; i < ownObjects_.size(); ++i) ShowOwnObject(static_cast<int>(i), false);
}

SceneObject* ItemStock::Place(int index) const {
  if (slots_.empty()) return nullptr;
  return slots_[index < SlotNum() ? index : 0].Get();
}

void ItemStock::Add(bool growsIn) {
  const int index = Count();
  items_.push_back({{}, ++lastNumber_});
  if (ShowOwnObject(index, true)) return;
  if (index < SlotNum() && slots_[index]) Fetch(*slots_[index], growsIn);
}

bool ItemStock::ShowOwnObject(int index, bool isShown) {
  if (index >= static_cast<int>(ownObjects_.size()) || !ownObjects_[index]) return false;
  ownObjects_[index]->SetActive(isShown);
  return true;
}

void ItemStock::Fetch(SceneObject& slot, bool growsIn) {
  auto* pool = ResourceObjectPool::Instance();
  if (!pool) return;
  pool->FetchObjectFromPool(itemId_, slot,
                            {this, [this, number = lastNumber_,
                                    growsIn](SceneObject& object) { Receive(number, object, growsIn); }},
                            {}, {}, {}, isNatural_);
}

void ItemStock::Receive(int number, SceneObject& object, bool growsIn) {
  for (Item& item : items_) {
    if (item.number != number) continue;
    item.object = &object;
    if (growsIn) object.Add<ResourceScaler>();
    return;
  }
  PutBack(object);
}

void ItemStock::Add(SceneObject& item) {
  comingNum_ = std::max(comingNum_ - 1, 0);
  const int index = Count();
  if (index < SlotNum() && slots_[index] && !isNatural_) {
    LayDown(item, *slots_[index]);
    items_.push_back({&item, ++lastNumber_});
  } else {
    ReturnToPool(itemId_, item);
    Add();
  }
}

void ItemStock::Refuse(SceneObject& item) {
  comingNum_ = std::max(comingNum_ - 1, 0);
  ReturnToPool(itemId_, item);
}

void ItemStock::FillUpTo(int count, bool growsIn) {
  while (Count() < count) Add(growsIn);
}

std::vector<ItemStock::Taken> ItemStock::Take(int num) {
  std::vector<Taken> taken;
  for (; num > 0 && !items_.empty(); --num) {
    const int index = Count() - 1;
    SceneObject* object = items_.back().object.Get();
    items_.pop_back();
    if (object && isNatural_) {
      PutBack(*object);
      object = nullptr;
    }
    ShowOwnObject(index, false);
    taken.push_back({object, Place(index)});
  }
  return taken;
}

void ItemStock::HandOut(int itemId, std::vector<Taken> taken, const ItemsCallback& callback) {
  const auto fetch = [&](size_t i, engine::Answer<SceneObject&> answer) {
    const auto& [object, place] = taken[i];
    auto* pool = ResourceObjectPool::Instance();
    if (object) {
      StopGrowing(*object);
      answer.Give(*object);
    } else if (pool && place) {
      pool->FetchObjectFromPool(itemId, *place, std::move(answer));
    } else {
      answer.Fail();
    }
  };
  FetchAll<SceneObject>(
      taken.size(), fetch, [itemId](SceneObject& unwanted) { ReturnToPool(itemId, unwanted); }, callback);
}

void ItemStock::HandOutNew(int itemId, SceneObject* place, int num, const ItemsCallback& callback) {
  HandOut(itemId, std::vector<Taken>(std::max(num, 0), {{}, place}), callback);
}

void ItemStock::Remove(int num) {
  for (const Taken& taken : Take(num)) {
    if (taken.object) PutBack(*taken.object);
  }
}

void ItemStock::Clear() {
  Remove(Count());
  comingNum_ = 0;
}

void ItemStock::ReturnToPool(int itemId, SceneObject& object, bool isNatural) {
  StopGrowing(object);
  if (auto* pool = ResourceObjectPool::Instance()) pool->ReturnObjectToPool(itemId, object, isNatural);
}

}  // namespace game

#include "game/store/goods/InHandItemList.h"

#include <algorithm>

#include "game/save/Collections.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/goods/StackSway.h"

namespace game {

void InHandItemList::SetPlaces(engine::Ref<engine::SceneObject> startTransform, const glm::vec3& posIncrement,
                               std::vector<glm::vec3> fixedPos) {
  startTransform_ = startTransform;
  posIncrement_ = posIncrement;
  fixedPos_ = std::move(fixedPos);
}

glm::vec3 InHandItemList::SlotOf(int index) const {
  if (!fixedPos_.empty()) return fixedPos_[std::min(static_cast<size_t>(index), fixedPos_.size() - 1)];
  const glm::vec3 start = startTransform_ ? startTransform_->LocalPosition() : glm::vec3(0);
  return start + posIncrement_ * static_cast<float>(index);
}

int InHandItemList::GetItemNumById(int id) const {
  return ValueOf(inHandItemNumById, id);
}

glm::vec3 InHandItemList::AddItem(int id, engine::SceneObject& object) {
  const glm::vec3 slot = SlotOf(ItemNum());
  inHandItemList.push_back({id, &object});
  ++inHandItemNumById[id];
  return slot;
}

InHandItem InHandItemList::TakeAt(int index) {
  const auto place = inHandItemList.begin() + index;
  const InHandItem item = *place;
  inHandItemList.erase(place);
  --inHandItemNumById[item.ItemId];
  return item;
}

InHandItemList::Objects InHandItemList::ReturnItemObjectsByType(int id, int outputNum) {
  Objects taken;
  for (int i = ItemNum() - 1; i >= 0 && static_cast<int>(taken.size()) < outputNum; --i) {
    if (inHandItemList[i].ItemId == id) taken.push_back(TakeAt(i).ItemObject);
  }
  return taken;
}

InHandItemList::Items InHandItemList::TakeItemsExcept(int keepItemId) {
  Items taken;
  for (int i = ItemNum() - 1; i >= 0; --i) {
    if (inHandItemList[i].ItemId != keepItemId) taken.push_back(TakeAt(i));
  }
  return taken;
}

InHandItemList::Items InHandItemList::ReturnAllItems() {
  inHandItemNumById.clear();
  return std::exchange(inHandItemList, {});
}

void InHandItemList::RefreshItemPlacement(const StackSway& sway) const {
  for (int i = 0; i < ItemNum(); ++i) {
    engine::SceneObject* object = inHandItemList[i].ItemObject.Get();
    if (!object || ResourceItemTransformer::IsFlying(*object)) continue;
    object->SetLocalPosition(sway.Bend(SlotOf(i), SlotOf(0)));
  }
}

}  // namespace game

/*
 * Builds a map of goods by id from the listed assets and answers questions about their models,
 * icons and placements from it. OnCreated makes the map, OnStart then compares it with the remote
 * items, and each OnItemDataUpdated repeats that check. The look-ups that return a reference or a
 * place answer an unknown id with an empty one.
 */
#include "game/store/ResourceItemManager.h"

#include "engine/base/Log.h"
#include "framework/EventCenter.h"
#include "game/tables/config/ItemDataTable.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<ResourceItemManager> registered;

}  // namespace

void ResourceItemManager::OnCreated() {
  MonoInstance::OnCreated();
  std::vector<std::shared_ptr<const ResourceItem>> items;
  for (const auto& description : resourceItems) {
    // Null both when the asset did not load and when it is of another type. Either way it is
    // logged and left out, and the others are still taken.
    const auto item = std::dynamic_pointer_cast<const ResourceItem>(engine::DataAsset::Load(description.Key));
    if (item) {
      items.push_back(item);
    } else {
      engine::Log::Error(description.Key + " is no ResourceItem", this);
    }
  }
  // Made even when no item was usable, so the look-ups find a map, if an empty one. They must not
  // run before this.
  resourceItemMap = std::make_unique<GameItemMap<ResourceItem>>(items, "Resource_");
}

void ResourceItemManager::OnStart() {
  // The first check is made directly; the event only brings later changes.
  CheckRemoteItems();
  framework::EventCenter::RegisterEvent<OnItemDataUpdated, &ResourceItemManager::CheckRemoteItems>(this);
}

void ResourceItemManager::CheckRemoteItems() {
  resourceItemMap->CheckRemoteItems(ItemDataTable::Instance().GetAvailableRemoteItems());
}

engine::TemplateRef ResourceItemManager::GetModelRef(int id) const {
  const auto item = resourceItemMap->TryGetValue(id);
  return item ? item->ModelRef() : engine::TemplateRef();
}

engine::TemplateRef ResourceItemManager::GetNaturalModelRef(int id) const {
  const auto item = resourceItemMap->TryGetValue(id);
  return item ? item->NaturalModelRef() : engine::TemplateRef();
}

engine::IconRef ResourceItemManager::GetIconRef(int id) const {
  const auto item = resourceItemMap->TryGetValue(id);
  return item ? item->IconRef() : engine::IconRef();
}

bool ResourceItemManager::HasNaturalModel(int id) const {
  // False for an unknown id too, so it does not tell that apart from a good without a natural
  // model.
  return static_cast<bool>(GetNaturalModelRef(id));
}

ResourceItemManager::Place ResourceItemManager::GetResourcePlacementInBox(int id, int currNum) const {
  const auto item = resourceItemMap->TryGetValue(id);
  return item ? item->GetCurrentPosAndAnglesInBox(currNum) : Place{};
}

ResourceItemManager::Place ResourceItemManager::GetResourcePlacementInCar(int id, int currNum) const {
  const auto item = resourceItemMap->TryGetValue(id);
  return item ? item->GetCurrentPosAndAnglesInCar(currNum) : Place{};
}

}  // namespace game

#include "game/stage/ResourceItemManager.h"

#include "framework/EventCenter.h"
#include "game/tables/ItemDataTable.h"
#include "game/tables/TablesEvents.h"

namespace game {
namespace {

const engine::Registered<ResourceItemManager> registeredResourceItemManager;
engine::PerRun<engine::Ref<ResourceItemManager>> instance;

}  // namespace

ResourceItemManager* ResourceItemManager::Instance() {
  return instance->Get();
}

void ResourceItemManager::OnCreated() {
  *instance = this;
  resourceItemMap.emplace("Resource_");
}

void ResourceItemManager::OnStart() {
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

ResourceItemManager::Placement ResourceItemManager::GetResourcePlacementInBox(int id, int currNum) const {
  const auto item = resourceItemMap->TryGetValue(id);
  return item ? item->GetCurrentPosAndAnglesInBox(currNum) : Placement();
}

ResourceItemManager::Placement ResourceItemManager::GetResourcePlacementInCar(int id, int currNum) const {
  const auto item = resourceItemMap->TryGetValue(id);
  return item ? item->GetCurrentPosAndAnglesInCar(currNum) : Placement();
}

}  // namespace game

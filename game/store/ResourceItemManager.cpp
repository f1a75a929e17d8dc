#include "game/store/ResourceItemManager.h"

namespace game {

engine::AssetReference ResourceItemManager::GetModelRef(int) const {
  return {};
}
engine::AssetReference ResourceItemManager::GetNaturalModelRef(int) const {
  return {};
}
engine::AssetReference ResourceItemManager::GetIconRef(int) const {
  return {};
}
bool ResourceItemManager::HasNaturalModel(int) const {
  return {};
}
bool ResourceItemManager::IsItemExist(int) const {
  return {};
}
ResourcePlacementInContainer::Place ResourceItemManager::GetResourcePlacementInBox(int, int) const {
  return {};
}
ResourcePlacementInContainer::Place ResourceItemManager::GetResourcePlacementInCar(int, int) const {
  return {};
}
void ResourceItemManager::CheckRemoteItems() {}
void ResourceItemManager::OnCreated() {}
void ResourceItemManager::OnStart() {}
void ResourceItemManager::OnDestroyed() {}

}  // namespace game

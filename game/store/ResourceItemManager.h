#pragma once

#include <memory>
#include <vector>

#include "game/shell/MonoInstance.h"
#include "game/tables/config/GameItemMap.h"

namespace game {

// How the goods look, by their ids: those that the game has, and others that come with live events.
class ResourceItemManager : public MonoInstance<ResourceItemManager> {
 public:
  std::vector<engine::AssetReference> resourceItems;  // descriptions of goods

  static auto Fields() { return engine::Fields<&ResourceItemManager::resourceItems>(); }

  // Asset references are empty for goods that are not known.
  engine::AssetReference GetModelRef(int id) const;
  engine::AssetReference GetNaturalModelRef(int id) const;
  engine::AssetReference GetIconRef(int id) const;
  // Whether it looks different while it grows.
  bool HasNaturalModel(int id) const;
  bool IsItemExist(int id) const;

  // Where the next one goes, after `currNum` others.
  ResourcePlacementInContainer::Place GetResourcePlacementInBox(int id, int currNum) const;
  ResourcePlacementInContainer::Place GetResourcePlacementInCar(int id, int currNum) const;

  void CheckRemoteItems();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

 private:
  std::unique_ptr<GameItemMap<ResourceItem>> resourceItemMap;
};

}  // namespace game

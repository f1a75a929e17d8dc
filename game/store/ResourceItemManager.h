#pragma once

#include <memory>
#include <vector>

#include "game/shell/MonoInstance.h"
#include "game/tables/config/GameItemMap.h"

namespace game {

// What the goods look like, by their ids: those that the game begins with, and others that come with live events.
class ResourceItemManager : public MonoInstance<ResourceItemManager> {
 public:
  std::vector<engine::AssetRef<engine::DataAsset>> resourceItems;  // each a ResourceItem

  static auto Fields() { return engine::Fields<&ResourceItemManager::resourceItems>(); }

  // Empty for a good that is not known.
  engine::TemplateRef GetModelRef(int id) const;
  engine::TemplateRef GetNaturalModelRef(int id) const;
  engine::IconRef GetIconRef(int id) const;

  bool IsItemExist(int id) const { return resourceItemMap->ContainsKey(id); }
  // Whether it looks different while it grows.
  bool HasNaturalModel(int id) const;

  // Where the next one goes when `currNum` are there; all zero for a good that has no such place.
  using Place = ResourcePlacementInContainer::Place;
  Place GetResourcePlacementInBox(int id, int currNum) const;
  Place GetResourcePlacementInCar(int id, int currNum) const;

  // Fetches what is missing of the live events that the player may see.
  void CheckRemoteItems();

  void OnCreated() override;
  void OnStart() override;

 private:
  std::unique_ptr<GameItemMap<ResourceItem>> resourceItemMap;
};

}  // namespace game

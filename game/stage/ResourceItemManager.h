#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "game/tables/GameItemMap.h"

namespace game {

// What the goods look like and how they are stacked, by their item ids. The game begins with the descriptions
// that come with it, `content/assets/Resource_ID.asset`.
class ResourceItemManager : public engine::Component {
 public:
  using Placement = ResourcePlacementInContainer::Place;

  // None when there is no such component.
  static ResourceItemManager* Instance();

  // ---- none for an item that isn't known
  engine::TemplateRef GetModelRef(int id) const;
  engine::TemplateRef GetNaturalModelRef(int id) const;  // while it grows
  engine::IconRef GetIconRef(int id) const;

  bool HasNaturalModel(int id) const { return static_cast<bool>(GetNaturalModelRef(id)); }
  bool IsItemExist(int id) const { return resourceItemMap->ContainsKey(id); }
  // Of the item that comes after `currNum` others; all zero for one that isn't known.
  Placement GetResourcePlacementInBox(int id, int currNum) const;
  Placement GetResourcePlacementInCar(int id, int currNum) const;

  void OnCreated() override;
  void OnStart() override;

 private:
  void CheckRemoteItems();

  std::optional<GameItemMap<ResourceItem>> resourceItemMap;
};

}  // namespace game

#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "engine/base/WrittenTypes.h"
#include "engine/scene/DataAsset.h"
#include "engine/ui/Icon.h"

namespace game {

// How something looks that the player may have, described in the content.
class GameItem : public engine::DataAsset {
 public:
  int id = 0;
  engine::TemplateRef modelRef;
  engine::IconRef iconRef;

  static auto Fields() { return engine::Fields<&GameItem::id, &GameItem::modelRef, &GameItem::iconRef>(); }

  int Id() const { return id; }
  const engine::TemplateRef& ModelRef() const { return modelRef; }
  const engine::IconRef& IconRef() const { return iconRef; }
  virtual std::string LocalizedNmae() const { return {}; }
};

class HeadItem : public GameItem {
 public:
  static engine::FieldList<HeadItem> Fields() { return engine::NoFields<HeadItem>() + GameItem::Fields(); }
  std::string LocalizedNmae() const override;
};

class OutfitItem : public GameItem {
 public:
  static engine::FieldList<OutfitItem> Fields() {
    return engine::NoFields<OutfitItem>() + GameItem::Fields();
  }
  std::string LocalizedNmae() const override;
};

class PetItem : public GameItem {
 public:
  engine::TemplateRef wardrobeModelRef;

  static auto Fields() { return GameItem::Fields() + engine::Fields<&PetItem::wardrobeModelRef>(); }

  const engine::TemplateRef& WardrobeModelRef() const { return wardrobeModelRef; }
  std::string LocalizedNmae() const override;
};

// How goods are stacked in something: columns along x, rows along z, and layers on top of each other.
struct ResourcePlacementInContainer {
  struct Place {
    glm::vec3 position{0};
    glm::vec3 angles{0};
    glm::vec3 scale{0};
  };

  glm::vec3 EulerAngles{0};
  glm::vec3 StartPos{0};
  glm::vec3 Scale{1};
  int MaxRow = 0;
  int MaxCol = 0;
  int MaxHeight = 0;
  float XIncrement = 0;
  float YIncrement = 0;
  float ZIncrement = 0;

  static engine::FieldList<ResourcePlacementInContainer> Fields();

  // Where it is full, the next one stands where the first one does.
  Place GetCurrentPosAndAngles(int currNum) const;
};

class ResourceItem : public GameItem {
 public:
  engine::TemplateRef naturalModelRef;  // while it grows
  std::optional<ResourcePlacementInContainer> placementInBox;
  std::optional<ResourcePlacementInContainer> placementInCar;

  static auto Fields() {
    return GameItem::Fields() + engine::Fields<&ResourceItem::naturalModelRef, &ResourceItem::placementInBox,
                                               &ResourceItem::placementInCar>();
  }

  const engine::TemplateRef& NaturalModelRef() const { return naturalModelRef; }
  bool HasNaturalModel() const { return static_cast<bool>(naturalModelRef); }
  // All numbers are 0 where the item has no such place.
  ResourcePlacementInContainer::Place GetCurrentPosAndAnglesInBox(int currNum) const;
  ResourcePlacementInContainer::Place GetCurrentPosAndAnglesInCar(int currNum) const;
};

}  // namespace game

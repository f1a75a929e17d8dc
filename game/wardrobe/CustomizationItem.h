#pragma once

#include <optional>

#include "engine/base/Curve.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wardrobe/PerkBadge.h"

namespace game {

// One thing of the wardrobe in its cell.
class CustomizationItem : public engine::Component {
 public:
  enum class ItemState { Owned = 0, Equipped = 1, Locked = 2, Preview = 3 };

  engine::Ref<engine::Widget> place;      // is there at once, in the colour of what will lie on it
  engine::Ref<engine::SceneObject> card;  // pops up there
  engine::Ref<engine::Button> interactButton;
  engine::Ref<engine::Widget> bcImage;
  engine::Ref<engine::Image> itemImage;
  engine::Ref<engine::Label> itemNameText;
  engine::Ref<engine::Label> perkInfoText;
  engine::Ref<engine::Widget> buffPlate;
  engine::Ref<PerkBadge> perkBadge;
  engine::Ref<engine::SceneObject> notificationDot;
  engine::Ref<engine::SceneObject> SelectedObj;
  engine::Ref<engine::SceneObject> EquippedObj;
  engine::Ref<engine::SceneObject> LockedObj;
  // ---- by the rarity
  std::vector<engine::Color> rarityTextColor;
  std::vector<engine::Color> rarityBcColor;
  float lockedDarkenFactor = 0.6f;
  engine::Curve iconScaleCurve{{0, 0}, {0.6f, 1.15f}, {1, 1}};

  static engine::FieldList<CustomizationItem> Fields();

  const WardrobeItem& Item() const { return item_; }

  // With a delay it pops up after so many seconds, and its picture is drawn no earlier, so that many cells
  // don't hold up the game.
  void InitCustomizationItem(const WardrobeItem& item, std::optional<float> delay = {});
  void UpdateItemState(ItemState state);

 private:
  void ShowPerk();
  engine::FrameTask PlayTransitionAnimation(float delay);
  void SetScale(float cell, float icon);

  engine::TaskHandle popping_;
  WardrobeItem item_;
};

}  // namespace game

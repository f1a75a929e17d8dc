#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {

// One thing of the wardrobe in its cell.
class CustomizationItem : public engine::Component {
 public:
  enum class ItemState { Owned = 0, Equipped = 1, Locked = 2, Preview = 3 };

  engine::Ref<engine::Button> interactButton;
  engine::Ref<engine::Widget> bcImage;
  engine::Ref<engine::Image> itemImage;
  engine::Ref<engine::Label> itemNameText;
  engine::Ref<engine::Label> perkInfoText;
  engine::Ref<engine::SceneObject> notificationDot;
  engine::Ref<engine::SceneObject> SelectedObj;
  engine::Ref<engine::SceneObject> EquippedObj;
  engine::Ref<engine::SceneObject> LockedObj;
  // ---- by the rarity
  std::vector<engine::Color> rarityTextColor;
  std::vector<engine::Color> rarityBcColor;
  float lockedDarkenFactor = 0.6f;

  static engine::FieldList<CustomizationItem> Fields();

  const WardrobeItem& Item() const { return item_; }

  void InitCustomizationItem(const WardrobeItem& item);
  void UpdateItemState(ItemState state);

 private:
  WardrobeItem item_;
};

}  // namespace game

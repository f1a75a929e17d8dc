#include "game/wardrobe/CustomizationItem.h"

#include "game/tables/EnableFeatureTable.h"
#include "game/wardrobe/CustomizeItemData.h"

namespace game {
namespace {

const engine::Registered<CustomizationItem> registeredCustomizationItem;

engine::Color ColorOf(const std::vector<engine::Color>& colors, ItemRarity rarity) {
  const auto place = static_cast<size_t>(rarity);
  return place < colors.size() ? colors[place] : engine::Color{1, 1, 1, 1};
}

}  // namespace

engine::FieldList<CustomizationItem> CustomizationItem::Fields() {
  using I = CustomizationItem;
  return engine::Fields<&I::interactButton, &I::bcImage, &I::itemImage, &I::itemNameText, &I::perkInfoText,
                        &I::notificationDot, &I::SelectedObj, &I::EquippedObj, &I::LockedObj,
                        &I::rarityTextColor, &I::rarityBcColor, &I::lockedDarkenFactor>();
}

void CustomizationItem::InitCustomizationItem(const WardrobeItem& item) {
  item_ = item;
  Owner().SetActive(true);
  itemImage->Show(item.Picture());
  notificationDot->SetActive(item.IsNew() && EnableFeatureTable::EnableRedDotNotificationSystem());
  item.MarkSeen();

  const auto data = item.Data();
  itemNameText->Text = data->GetLocalizedName();
  itemNameText->Tint = perkInfoText->Tint = ColorOf(rarityTextColor, data->ItemRarity);
  const bool hasPerk = item.Type == CustomizeType::Pet ||
                       (EnableFeatureTable::EnableItemPerks() && data->BuffType != UpgradeType::INVALID);
  perkInfoText->Owner().SetActive(hasPerk);
  if (hasPerk) perkInfoText->Text = data->GetItemBuffLocalizedInfo();
}

void CustomizationItem::UpdateItemState(ItemState state) {
  const bool isLocked = state == ItemState::Locked || state == ItemState::Preview;
  EquippedObj->SetActive(state == ItemState::Equipped);
  SelectedObj->SetActive(state == ItemState::Equipped || state == ItemState::Preview);
  LockedObj->SetActive(isLocked);
  engine::Color color = ColorOf(rarityBcColor, item_.Data()->ItemRarity);
  if (isLocked) {
    for (float* part : {&color.r, &color.g, &color.b}) *part *= lockedDarkenFactor;
  }
  bcImage->Tint = color;
}

}  // namespace game

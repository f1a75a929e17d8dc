#include "game/wardrobe/CustomizationItem.h"

#include <algorithm>

#include "game/tables/EnableFeatureTable.h"
#include "game/texts/Wording.h"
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
  return engine::Fields<&I::place, &I::card, &I::interactButton, &I::bcImage, &I::itemImage, &I::itemNameText,
                        &I::perkInfoText, &I::notificationDot, &I::SelectedObj, &I::EquippedObj,
                        &I::LockedObj, &I::rarityTextColor, &I::rarityBcColor, &I::lockedDarkenFactor,
                        &I::buffPlate, &I::perkBadge, &I::iconScaleCurve>();
}

void CustomizationItem::InitCustomizationItem(const WardrobeItem& item, std::optional<float> delay) {
  item_ = item;
  Owner().SetActive(true);
  StopTask(popping_);
  if (delay) {
    StartTask(popping_, PlayTransitionAnimation(*delay));
  } else {
    itemImage->Show(item.Picture());
    SetScale(1, 1);
  }
  notificationDot->SetActive(item.IsNew() && EnableFeatureTable::EnableRedDotNotificationSystem());
  item.MarkSeen();

  const auto data = item.Data();
  Wording::Put(*itemNameText, [item] { return item.Name(); });
  itemNameText->Tint = perkInfoText->Tint = buffPlate->Tint = ColorOf(rarityTextColor, data->ItemRarity);
  ShowPerk();
}

void CustomizationItem::ShowPerk() {
  // Not everybody tells the colours of the cards apart.
  Wording::Put(*perkInfoText, [item = item_] {
    const std::string rarity = item.Data()->GetLocalizedRarity();
    return item.HasPerk() ? rarity + "\n" + item.Data()->GetItemBuffLocalizedInfo() : rarity;
  });
  perkBadge->Show(item_);
}

void CustomizationItem::UpdateItemState(ItemState state) {
  const bool isLocked = state == ItemState::Locked || state == ItemState::Preview;
  EquippedObj->SetActive(state == ItemState::Equipped);
  SelectedObj->SetActive(state == ItemState::Equipped || state == ItemState::Preview);
  LockedObj->SetActive(isLocked);
  if (state == ItemState::Equipped) notificationDot->SetActive(false);  // the check stands in its place
  engine::Color color = ColorOf(rarityBcColor, item_.Data()->ItemRarity);
  if (isLocked) {
    for (float* part : {&color.r, &color.g, &color.b}) *part *= lockedDarkenFactor;
  }
  bcImage->Tint = color;
  constexpr float kPale = 0.45f;
  color.a *= kPale;
  place->Tint = color;
}

// ---- it pops up

engine::FrameTask CustomizationItem::PlayTransitionAnimation(float delay) {
  constexpr float kCellSeconds = 0.2f;
  constexpr float kIconDelay = 0.1f;
  constexpr float kIconSeconds = 0.2f;
  itemImage->Show({});
  SetScale(0, 0);
  co_await engine::RealSeconds(delay);
  itemImage->Show(item_.Picture());
  const double start = engine::Time::RealNow();
  for (float time = 0; time < kCellSeconds + kIconDelay + kIconSeconds;
       time = static_cast<float>(engine::Time::RealNow() - start)) {
    const float icon = (time - kCellSeconds - kIconDelay) / kIconSeconds;
    SetScale(std::min(time / kCellSeconds, 1.0f), icon > 0 ? iconScaleCurve.At(icon) : 0);
    co_await engine::NextFrame();
  }
  SetScale(1, 1);
}

void CustomizationItem::SetScale(float cell, float icon) {
  card->SetLocalScale({cell, cell, 1});
  itemImage->Owner().SetLocalScale({icon, icon, 1});
}

}  // namespace game

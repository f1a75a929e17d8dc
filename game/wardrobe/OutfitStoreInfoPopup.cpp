/*
 * Shows one item of the store in a popup: its picture, name, rarity and perk. UIManager fetches
 * the popup and calls OpenPopup, which fills the widgets before it shows them.
 */
#include "game/wardrobe/OutfitStoreInfoPopup.h"

#include "framework/BvDebug.h"
#include "game/popups/UIManager.h"
#include "game/terms/PopUpType.h"
#include "game/wardrobe/CustomizeItemData.h"

namespace game {
namespace {

const engine::Registered<OutfitStoreInfoPopup> registeredOutfitStoreInfoPopup;

}  // namespace

engine::FieldList<OutfitStoreInfoPopup> OutfitStoreInfoPopup::Fields() {
  using P = OutfitStoreInfoPopup;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&P::rarityImg, &P::outfitImg, &P::outfitNameText, &P::rarityText, &P::buffNameText,
                        &P::buffAmountText, &P::perkBadge, &P::rarityColors>();
}

void OutfitStoreInfoPopup::OpenPopup(std::shared_ptr<const CustomizeItemData> item, engine::Callback<> onShow,
                                     engine::Callback<> onClose) {
  if (item) SetContent(*item);
  ShowPopUp(std::move(onShow), std::move(onClose));
}

void OutfitStoreInfoPopup::SetContent(const CustomizeItemData& data) {
  const auto rarity = static_cast<size_t>(data.ItemRarity);
  // The rarity is an index into the colours: with four of them, 0 to 3 fit. A negative value
  // becomes a huge size_t and ends in the error as well, where the tint stays as it was.
  if (rarity < rarityColors.size()) {
    rarityImg->Tint = rarityColors[rarity];
  } else {
    framework::BvDebug::LogError("OutfitStoreInfoPopup", "Item rarity not set");
  }
  outfitImg->Show(WardrobeItem::Of(data).Picture());
  perkBadge->Show(WardrobeItem::Of(data));
  outfitNameText->Text = data.GetLocalizedName();
  rarityText->Text = data.GetLocalizedRarity();
  // Without a perk both texts are emptied; otherwise a popup used again would keep those of the
  // item before.
  buffNameText->Text = data.HasPerk() ? data.GetBuffLocalizationText() : "";
  buffAmountText->Text = data.HasPerk() ? data.getBuffAmountText() : "";
}

void UIManager::OpenOutfitStoreInfoPopup(std::shared_ptr<const CustomizeItemData> item) {
  // The lambda copies the shared pointer, so the item lives until the popup has been fetched.
  Fetch<OutfitStoreInfoPopup>(PopUpType::OutfitStoreInfo, {}, [=, this](OutfitStoreInfoPopup& popup) {
    popup.OpenPopup(item, BackButton(false), BackButton(true));
  });
}

}  // namespace game

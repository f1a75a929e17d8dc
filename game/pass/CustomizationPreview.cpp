/*
 * Fills the preview of a reward and decides whether it offers the premium pass or just the way
 * back. UIManager fetches the popup, shows it and then calls SetInfo, which gets the table row and
 * picture from FindItem and sets the texts and buttons. The buy button leads through
 * OpeIapStorePopup, which closes the preview before the shop opens.
 */
#include "game/pass/CustomizationPreview.h"

#include "game/growth/GrowthProperties.h"
#include "game/pass/BattlePass.h"
#include "game/pass/StoreBattlePassTable.h"
#include "game/popups/UIManager.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/wardrobe/CustomizeManager.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

const engine::Registered<CustomizationPreview> registeredCustomizationPreview;

struct Item {
  std::shared_ptr<const CustomizeItemData> data;
  engine::IconRef picture;
};
// HEAD and OUTFIT have their own tables; whatever else comes in is looked up as a pet, so a new
// kind of wearable needs a case here. The picture stays empty while there is no CustomizeManager,
// but the row is still looked up.
Item FindItem(BattlePassRewardType type, int id) {
  const CustomizeManager* pictures = CustomizeManager::Instance();
  const auto pictureOf = [&](engine::IconRef (CustomizeManager::*get)(int) const) {
    return pictures ? (pictures->*get)(id) : engine::IconRef();
  };
  switch (type) {
    case BattlePassRewardType::HEAD:
      return {HatConfigTable::Instance().GetHatData(id), pictureOf(&CustomizeManager::GetHeadIconRef)};
    case BattlePassRewardType::OUTFIT:
      return {OutfitConfigTable::Instance().GetOutfitData(id),
              pictureOf(&CustomizeManager::GetOutfitIconRef)};
    default: return {PetConfigTable::Instance().GetPetData(id), pictureOf(&CustomizeManager::GetPetIconRef)};
  }
}

}  // namespace

engine::FieldList<CustomizationPreview> CustomizationPreview::Fields() {
  using Popup = CustomizationPreview;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&Popup::customizeImg, &Popup::skinNameText, &Popup::rarityText, &Popup::infoText,
                        &Popup::backButton, &Popup::buyButton, &Popup::priceText>();
}
engine::HandlerList CustomizationPreview::Handlers() {
  return BaseFunctionPopup::Handlers() + engine::Handlers<&CustomizationPreview::OpeIapStorePopup>();
}

void CustomizationPreview::OpeIapStorePopup() {
  OnClickCloseButton();
  BattlePass::OpenShop();
}

void CustomizationPreview::SetInfo(BattlePassRewardType rewardType, float rewardValue, float medalsNeeded,
                                   bool isPremiumCell) {
  // The id travels as a float and loses its fraction here, so 12.0 finds item 12.
  const Item item = FindItem(rewardType, static_cast<int>(rewardValue));
  customizeImg->Show(item.picture);
  if (item.data) {
    // The function holds a share of the row, so the row stays alive for as long as Wording keeps
    // the function.
    Wording::Put(*skinNameText, [data = item.data] { return data->GetLocalizedName(); });
    Wording::Put(*rarityText, [data = item.data] {
      const std::string rarity = data->GetLocalizedRarity();
      return WardrobeItem::Of(*data).HasPerk() ? rarity + "\n" + data->GetItemBuffLocalizedInfo() : rarity;
    });
  }
  const bool needsPremium = isPremiumCell && !PlayerPrefsProperties::HasBattlePassPremium();
  // Buying takes both: the cell must need the premium pass and the pass must be for sale.
  // Otherwise the back button takes the place of the buy button.
  const bool canBuy = needsPremium && BattlePass::IsForSale();
  buyButton->SetActive(canBuy);
  backButton->SetActive(!canBuy);
  if (canBuy) {
    priceText->Text = StoreBattlePassTable::Instance().CurrentBattlePassPremiumData()->IapPriceText();
  }
  // The premium pass is asked about first, so a premium cell whose medals are already reached
  // still tells the player to buy the pass. After that, 30 medals needed shows 30, while 0 or -5
  // counts as unlocked.
  if (needsPremium) {
    Wording::Put(*infoText, "Skin_preview_BuyBattlePass");
  } else if (medalsNeeded <= 0) {
    Wording::Put(*infoText, "Skin_preview_AlreadyUnlocked");
  } else {
    Wording::Put(*infoText, "Skin_preview_NeedMedal", static_cast<int>(medalsNeeded));
  }
}

void UIManager::OpenCustomizePreviewPopup(BattlePassRewardType type, float rewardValue, float medalGap,
                                          bool isPremiumCell) {
  BackButton(false)();
  const Callback onClose = BackButton(true);
  Fetch<CustomizationPreview>(PopUpType::BattlePassCustomizePreview, onClose,
                              [=](CustomizationPreview& popup) {
                                popup.ShowPopUp({}, onClose);
                                // The gap comes in with the opposite sign: -30 means that 30
                                // medals are missing, and 5 becomes -5, which SetInfo takes as
                                // unlocked.
                                popup.SetInfo(type, rewardValue, -medalGap, isPremiumCell);
                              });
}

void UIManager::OpenBattlepassBuyLevelPopup(Callback onClose) {
  // The back button's callback runs before the caller's, so it is done by the time onClose starts
  // something new.
  const Callback close(this, [enable = BackButton(true), onClose] {
    enable();
    onClose();
  });
  OpenPopUp(PopUpType::BattlePassBuyLevelConfirm, BackButton(false), close);
}

}  // namespace game

/*
 * Shows one item of the store and sells it. SetItemInfo fills the slot or hides it, and
 * RefreshInfo picks the button that fits. Offer works out price and currency for both the display
 * and the purchase, so that the two follow the same rule. They share item_, which must have a row
 * before Offer is called.
 */
#include "game/wardrobe/OutfitStoreItem.h"

#include "framework/EventCenter.h"
#include "game/popups/UIManager.h"
#include "game/save/SaveEvents.h"
#include "game/services/Localytics.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/Amount.h"
#include "game/texts/Wording.h"
#include "game/wallet/WalletEvents.h"
#include "game/wardrobe/CustomizeItemData.h"
#include "game/wardrobe/WardrobeEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<OutfitStoreItem> registeredOutfitStoreItem;

constexpr double kCashForAGem = 100;
constexpr std::string_view kSource = "outfit_shop";

}  // namespace

engine::FieldList<OutfitStoreItem> OutfitStoreItem::Fields() {
  using I = OutfitStoreItem;
  return engine::Fields<&I::customizeImg, &I::infoBtn, &I::nameText, &I::rarityText, &I::perkBadge,
                        &I::purchaseBtn, &I::cashBtn, &I::ownedBtn, &I::confetti>();
}

engine::HandlerList OutfitStoreItem::Handlers() {
  return engine::Handlers<&OutfitStoreItem::OnBuyBtnClick, &OutfitStoreItem::OnInfoBtnClick>();
}

void OutfitStoreItem::OnCreated() {
  // Whatever the player gets elsewhere, the button knows.
  EventCenter::RegisterEvent<OnOutfitDataUpdated, &OutfitStoreItem::RefreshInfo>(this);
  EventCenter::RegisterEvent<OnPetDataUpdated, &OutfitStoreItem::RefreshInfo>(this);
}

void OutfitStoreItem::SetItemInfo(const WardrobeItem& item) {
  item_ = item;
  const auto data = item.Type == CustomizeType::Invalid ? nullptr : item.Data();
  Owner().SetActive(data != nullptr);
  if (!data) return;
  customizeImg->Show(item.Picture());
  Wording::Put(*nameText, [data] { return data->GetLocalizedName(); });
  Wording::Put(*rarityText, [data] { return data->GetLocalizedRarity(); });
  perkBadge->Show(item);
  infoBtn->SetEnabled(EnableFeatureTable::EnableItemPerks());
  RefreshInfo();
}

void OutfitStoreItem::RefreshInfo() {
  // The save events can come before the slot has an item, or while it stays empty, and Offer needs
  // an item's data.
  if (item_.Type == CustomizeType::Invalid) return;
  const Purchase offer = Offer();
  const bool isOwned = item_.IsOwned();
  ownedBtn->SetActive(isOwned);
  for (const auto& button : {purchaseBtn, cashBtn}) {
    // Both buttons get the price, but a button appears only if its currency is that of the offer
    // and the item isn't owned yet.
    button->Owner().SetActive(!isOwned && button->currency == offer.Currency);
    button->SetPrice(offer.Price);
  }
}

// Grant holds a copy of item_, so it gives this item even if the slot has been filled anew.
Purchase OutfitStoreItem::Offer() const {
  const auto data = item_.Data();
  // With a GemValue of 5, a buyCurrencyType of 0 asks 5 gems and one of 4 asks 500 money. A -1
  // would count as money too; the stock leaves such items out when it draws.
  const bool isGemPurchase = data->buyCurrencyType == 0;
  return {.Currency = isGemPurchase ? CurrencyType::Gem : CurrencyType::Money,
          .Price = isGemPurchase ? data->GemValue : ToAmount(data->GemValue * kCashForAGem),
          .Source = std::string(kSource),
          .ItemType = item_.LogType(),
          .ItemId = data->ItemName,
          .Grant = [item = item_] { item.Give(); }};
}

void OutfitStoreItem::OnBuyBtnClick() {
  if (item_.IsOwned()) return;
  const Purchase offer = Offer();
  // A purchase that fails ends here, without confetti or logs; the buttons are just brought up to
  // date.
  if (!offer.TryBuy()) return RefreshInfo();
  confetti->SetActive(true);
  item_.LogUnlock("outfit_shop", offer.Currency, offer.Price);
  EventCenter::PostEvent<OnSpendNanotokensEvent>();
  Localytics::Log_SoftCurrencyPurchase(offer.ItemId, offer.ItemId, item_.Data()->GemValue, offer.Source,
                                       offer.Currency, -offer.Price);
}

void OutfitStoreItem::OnInfoBtnClick() {
  UIManager::Instance()->OpenOutfitStoreInfoPopup(item_.Data());
}

}  // namespace game

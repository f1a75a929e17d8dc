/*
 * Sells one cat for gems on a shop card. The card's condition, the button and the purchase all
 * read the same table row, so without it the card is hidden and a click buys nothing. A click goes
 * through TryBuy, whose Grant marks the cat as bought and unlocks it; log, popup and event follow
 * only on success. The event makes an open shop refresh its cards, and IsCatForSale then says no.
 */
#include "game/shop/EpicPetPack.h"

#include "framework/EventCenter.h"
#include "game/popups/UIManager.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/shop/ShopCard.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/StorePetTable.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/MessageType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/Purchase.h"
#include "game/wallet/WalletEvents.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<EpicPetPack> registeredEpicPetPack;

constexpr WardrobeItem kCat{CustomizeType::Pet, static_cast<int>(PetTypes::TabbyCat)};

auto FindPrice() {
  return StorePetTable::Instance().GetStorePetData(PetTypes::TabbyCat);
}

bool IsCatForSale() {
  // The starter pack must have expired unbought: while it can still be had, or once it was bought,
  // the cat isn't offered.
  return EnableFeatureTable::EnableGemPurchaseCat() && !PlayerPrefsProperties::StarterPackIsPurchased() &&
         PlayerPrefsProperties::StarterPackHasExpired() && !PlayerPrefsProperties::EpicCatIsPurchased() &&
         FindPrice();
}
const ShopCard epicPetCard{{.looks = "epic-pet", .order = 25, .isShown = &IsCatForSale}};

void LogPurchase(int price) {
  // The gems spent are logged as a negative change: a price of 150 goes in as 150 and as -150.
  Localytics::Log_SoftCurrencyPurchase("store_epic_cat", "Store Epic Cat", price, "Store Item",
                                       CurrencyType::Gem, -price);
  Localytics::Log_UnlockCustomization(kCat.LogName(), kCat.Id, kCat.LogType(), "Rare", "iap_store", -price, 0,
                                      0, 0, 0);
}

}  // namespace

engine::FieldList<EpicPetPack> EpicPetPack::Fields() {
  return engine::Fields<&EpicPetPack::buyButton, &EpicPetPack::pet>();
}

void EpicPetPack::OnCreated() {
  pet->Show(kCat.Picture());
  if (const auto row = FindPrice()) buyButton->SetPrice(row->Price);
}

void EpicPetPack::OnClickBuyEpicCat() {
  // Posted before the outcome is known, so also for a click that ends without a purchase.
  EventCenter::PostEvent<OnMenuSpendGemsEvent>();
  const auto row = FindPrice();
  if (!row) return;
  const Purchase cat{.Currency = CurrencyType::Gem,
                     .Price = row->Price,
                     .Source = "iap_store",
                     .ItemType = "pet",
                     .ItemId = "store_epic_cat",
                     .Grant = [] {
                       PlayerPrefsProperties::EpicCatIsPurchased.Set(true);
                       SaveDataManager::Instance().UnlockPet(kCat.Id, /*autoEquipped=*/true);
                     }};
  if (!cat.TryBuy()) return;
  LogPurchase(row->Price);
  if (auto* interface = UIManager::Instance()) {
    interface->OpenCommonPopup(LocalizationHelperBase::GetText("BuyIapSuccess"),
                               MessageType::BuyEpicCatSuccess);
  }
  EventCenter::PostEvent<OnBuyEpicCatEvent>();
}

}  // namespace game

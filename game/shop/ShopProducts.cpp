#include "game/shop/ShopProducts.h"

#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdProperties.h"
#include "game/growth/CashReward.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/StoreGemsTable.h"
#include "game/shop/StoreResourcePackTable.h"
#include "game/shop/StoreRvSkipTicketTable.h"
#include "game/shop/StoreStarterPackTable.h"
#include "game/tables/Constant.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

using framework::EventCenter;

Product ToProduct(const StoreGemsData& row) {
  return {.id = row.productId, .kind = ShopProducts::kGems, .gems = row.gems, .price = row.iapDefaultText};
}
Product ToProduct(const StoreRvSkipTicketData& row) {
  return {.id = row.productId,
          .kind = ShopProducts::kTickets,
          .rvTickets = row.Amount,
          .price = row.iapDefaultText};
}
Product ToProduct(const StoreStarterPackData& row) {
  return {.id = row.productId,
          .kind = ShopProducts::kStarterPack,
          .cash = CashReward::Worth(row.cash),
          .rvTickets = row.rvTickets,
          .gems = row.gems,
          .itemId = row.petId,
          .price = row.iapDefaultText};
}
Product ToProduct(const StoreResourcePackData& row) {
  return {.id = row.productId,
          .kind = ShopProducts::kResourcePack,
          .cash = CashReward::Worth(row.cash),
          .rvTickets = row.rvTickets,
          .gems = row.gems,
          .price = row.iapDefaultText};
}

// What holds nothing isn't sold; who has paid for it all the same waits for a table that knows it.
template <class Table>
std::vector<Product> AllRows() {
  std::vector<Product> products;
  for (const auto& row : Table::Instance().DataList()) {
    const Product product = ToProduct(*row);
    const bool hasPet = product.itemId >= 0;
    if (product.cash > 0 || product.rvTickets > 0 || product.gems > 0 || hasPet) products.push_back(product);
  }
  return products;
}

template <class Row>
std::optional<Product> ToOffer(const Row& row) {
  return row ? std::optional(ToProduct(*row)) : std::nullopt;
}

std::vector<Product> AllNoAds() {
  return {{.id = std::string(Constant::NO_ADS_PRODUCT_ID),
           .kind = ShopProducts::kNoAds,
           .price = AdConfigTable::DefaultNoAdsPriceText()}};
}

// ---- what it gives beside the currencies

void EndAds(const Product& = {}) {
  PlayerPrefsProperties::HasNoAds.Set(true);
  PlayerPrefsProperties::HasIap.Set(true);
  PlayerPrefsProperties::EnableRvAd.Set(false);
}

// Whoever had none already may have videos switched on again.
void GiveStarterPack(const Product& pack) {
  PlayerPrefsProperties::StarterPackIsPurchased.Set(true);
  SaveDataManager::Instance().UnlockPet(pack.itemId, true);
  WardrobeItem{CustomizeType::Pet, pack.itemId}.LogUnlock("starter_pack");
  if (!PlayerPrefsProperties::HasNoAds()) EndAds();
}

template <const SavedValue<bool>& Flag>
void Mark(const Product&) {
  Flag.Set(true);
}

// ---- who learns of it

template <class Event>
void Announce() {
  Event event;
  if constexpr (requires { event.iapState; }) {
    event.iapState = IapState::Completed;
  } else {
    event.IapState = IapState::Completed;
  }
  EventCenter::PostEvent(event);
}

template <class Event>
void AnnounceWithoutAds() {
  const IAPManager* purchases = IAPManager::Instance();
  if (!purchases || !purchases->PlayerHasNoAds()) Announce<NoAdsEvent>();
  Announce<Event>();
}

const ProductKind gemsKind{{.name = ShopProducts::kGems,
                            .isUsedUp = true,
                            .all = &AllRows<StoreGemsTable>,
                            .grant = &Mark<PlayerPrefsProperties::GemIsPurchased>,
                            .announce = &Announce<OnBuyGemsEvent>}};
const ProductKind ticketsKind{{.name = ShopProducts::kTickets,
                               .isUsedUp = true,
                               .all = &AllRows<StoreRvSkipTicketTable>,
                               .grant = &Mark<PlayerPrefsProperties::RvTicketIsPurchased>,
                               .announce = &Announce<OnBuyRvTicketsEvent>}};
const ProductKind starterPackKind{{.name = ShopProducts::kStarterPack,
                                   .all = &AllRows<StoreStarterPackTable>,
                                   .grant = &GiveStarterPack,
                                   .announce = &AnnounceWithoutAds<OnBuyStarterPackEvent>,
                                   .title = "STARTER_PACK"}};
const ProductKind resourcePackKind{{.name = ShopProducts::kResourcePack,
                                    .all = &AllRows<StoreResourcePackTable>,
                                    .grant = &Mark<PlayerPrefsProperties::ResourcePackIsPurchased>,
                                    .announce = &Announce<OnBuyResourcePackEvent>,
                                    .title = "RESOURCE_PACK"}};
const ProductKind noAdsKind{{.name = ShopProducts::kNoAds,
                             .all = &AllNoAds,
                             .grant = &EndAds,
                             .announce = &AnnounceWithoutAds<OnBuyNoAdsEvent>,
                             .title = "NoAds"}};

}  // namespace

std::optional<Product> ShopProducts::StarterPack() {
  return ToOffer(StoreStarterPackTable::Instance().CurrentStarterPackData());
}
std::optional<Product> ShopProducts::ResourcePack() {
  return ToOffer(StoreResourcePackTable::Instance().CurrentResourcePackData());
}
std::optional<Product> ShopProducts::NoAds() {
  return AllNoAds().front();
}

}  // namespace game

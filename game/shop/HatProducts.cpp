/*
 * Registers two kinds of product over the one list of hats that the IAP manager carries: the hat
 * with the pre-registration id is the gift, the others are sold. Both are granted alike but
 * announced differently. A sold hat posts a completed event at once, while a gift only raises a
 * flag, which the offer at arrival reads to show it.
 */
#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProducts.h"
#include "game/stage/Offers.h"
#include "game/tables/Constant.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

constexpr const char* kHat = ShopProducts::kEmployeeHat;
constexpr const char* kGift = "pre_registration";

template <bool IsGift>
std::vector<Product> AllHats() {
  std::vector<Product> hats;
  const IAPManager* purchases = IAPManager::Instance();
  if (!purchases) return hats;
  for (const IAPCustomizeItem& hat : purchases->iapCustomizeItems) {
    // With IsGift true this skips all but the gift, with false just the gift, so no hat is in both
    // lists.
    if ((hat.ProductID == Constant::PRE_REG_PRODUCT_ID) != IsGift) continue;
    hats.push_back({.id = hat.ProductID,
                    .kind = IsGift ? kGift : kHat,
                    .itemId = hat.CustomizeID,
                    .price = GameConfigTable::LeEmployeeHatProductUsdPrice()});
  }
  return hats;
}

void GiveHat(const Product& hat) {
  SaveDataManager::Instance().UnlockNewHat(hat.itemId, true);
}

void TellOfHat() {
  OnBuyLiveEventEmployeeHatEvent event;
  event.iapState = IapState::Completed;
  framework::EventCenter::PostEvent(event);
}
const ProductKind hatKind{{.name = kHat, .all = &AllHats<false>, .grant = &GiveHat, .announce = &TellOfHat}};

// ---- for whoever has waited for the game: the store tells of it at his first start

engine::PerRun<bool> isGiftNew;

void RememberGift() {
  *isGiftNew = true;
}
const ProductKind giftKind{
    {.name = kGift, .all = &AllHats<true>, .grant = &GiveHat, .announce = &RememberGift}};

bool IsGiftNew() {
  return *isGiftNew;
}
engine::FrameTask ShowGift() {
  *isGiftNew = false;
  const auto gifts = AllHats<true>();
  // The flag is already down here, so a gift that has no hat in the list isn't offered again and
  // again.
  if (gifts.empty()) co_return;
  framework::EventCenter::PostEvent(OnGiftArrivedEvent{.HatId = gifts.front().itemId});
  co_await BasePopup::UntilClosed(PopUpType::Reward);
}
const Offer giftAtArrival{OfferMoment::Arrival, 2, &IsGiftNew, &ShowGift};

}  // namespace
}  // namespace game

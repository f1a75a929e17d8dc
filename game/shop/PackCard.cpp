/*
 * Shows a pack's contents and price and starts its purchase. The card keeps no product: Refresh
 * and OnClickBuy each ask Offered, so a click buys what is on offer at that moment. While enabled,
 * the card redraws on the update events of both packs.
 */
#include "game/shop/PackCard.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/popups/PopupEvents.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProducts.h"
#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<PackCard> registeredPackCard;

// The object above a number stands for all of it, with its picture.
void ShowAmount(const engine::Ref<engine::Label>& label, int amount) {
  // A card without this label simply leaves the amount out.
  if (!label) return;
  label->Owner().Parent()->SetActive(amount > 0);
  label->Text = engine::Format("{0:N0}", amount);
}

}  // namespace

engine::FieldList<PackCard> PackCard::Fields() {
  return engine::Fields<&PackCard::kind, &PackCard::source, &PackCard::cash, &PackCard::tickets,
                        &PackCard::gems, &PackCard::pet, &PackCard::noAds, &PackCard::price>();
}

std::optional<Product> PackCard::Offered() const {
  // Any kind but the two packs ends up as the no-ads product, so a new kind needs its own branch
  // here.
  if (kind == ShopProducts::kStarterPack) return ShopProducts::StarterPack();
  return kind == ShopProducts::kResourcePack ? ShopProducts::ResourcePack() : ShopProducts::NoAds();
}

void PackCard::OnEnabled() {
  EventCenter::RegisterEvent<UpdateStarterPackInfoEvent, &PackCard::Refresh>(this);
  EventCenter::RegisterEvent<UpdateResourcePackInfoEvent, &PackCard::Refresh>(this);
  // Catches up with changes that were posted while the card was disabled and not listening.
  Refresh();
}

void PackCard::OnDisabled() {
  EventCenter::UnregisterEvent<UpdateStarterPackInfoEvent, &PackCard::Refresh>(this);
  EventCenter::UnregisterEvent<UpdateResourcePackInfoEvent, &PackCard::Refresh>(this);
}

void PackCard::Refresh() {
  const auto product = Offered();
  // With nothing on offer the card keeps what it showed before.
  if (!product) return;
  ShowAmount(cash, product->cash);
  ShowAmount(tickets, product->rvTickets);
  ShowAmount(gems, product->gems);
  // The picture is optional, and the manager may not be there yet; the rest of the card is filled
  // in either way.
  if (pet && CustomizeManager::Instance()) {
    pet->Show(CustomizeManager::Instance()->GetPetIconRef(product->itemId));
  }
  if (noAds) noAds->SetActive(!AdsManager::Instance().HasNoAdsOrLED());
  price->Text = product->PriceText();
}

void PackCard::OnClickBuy() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const auto product = Offered();
  // Without a manager or a product the click buys nothing.
  if (IAPManager* purchases = IAPManager::Instance(); purchases && product) {
    purchases->Buy(*product, source);
  }
}

}  // namespace game

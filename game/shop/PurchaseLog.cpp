/*
 * Reports each step of a purchase in money to the analytics services. Log reduces the event to
 * attempt, success or fail, finds the product by its store id and takes its analytics names from
 * kProducts. Success alone sets the custom dimensions and reaches TellOthers; the Localytics calls
 * carry the state or depend on the kind.
 */
#include "game/shop/PurchaseLog.h"

#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/services/ParlivoPlugin.h"
#include "game/services/TenjinHelper.h"
#include "game/services/ZephraHelper.h"
#include "game/shop/Product.h"
#include "game/shop/ShopProducts.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

// How the analytics call what is sold; {0} is how much of it there is.
struct LoggedProduct {
  // Compared with Product::kind to find the row.
  std::string_view kind;
  const char* type;
  const char* name;
  bool isIncome = true;              // of currencies
  const char* shelf = "Store Item";  // none for what isn't told as a purchase of its own
};
// A kind without a row here gets no further than the custom dimensions in Log.
constexpr LoggedProduct kProducts[] = {
    {ShopProducts::kNoAds, "no_ad", "No Ads", false, nullptr},
    {ShopProducts::kEmployeeHat, "live_event_employee_hat", "LE Employee of Month Reward", false,
     "LE_Reward"},
    {ShopProducts::kStarterPack, "starter_pack", "Starter Pack"},
    {ShopProducts::kResourcePack, "resource_pack", "Resource Pack"},
    {ShopProducts::kGems, "{0}_gems", "{0} Gems"},
    {ShopProducts::kTickets, "{0}_fastpass", "{0} Skip-its"},
};

IAPLoggingState StateOf(const OnIapEvent& event) {
  if (event.state == IapState::Attempt) return IAPLoggingState::Attempt;
  // A restored purchase counts as paid; whatever is neither that, completed nor an attempt is a
  // fail.
  const bool isPaid = event.state == IapState::Completed || event.state == IapState::Restored;
  return isPaid ? IAPLoggingState::Success : IAPLoggingState::Fail;
}

// What the player has paid for: the support can see it in their chat.
void TellOthers(const OnIapEvent& event, const std::string& name) {
  TenjinHelper::Transaction(event);
  // Tenjin hears of the purchase even when Parlivo can't be set up.
  if (ParlivoPlugin::InitParlivo()) {
    ParlivoPlugin::TagPurchased(name, event.productId, "inapp", engine::ToText(event.price), {});
  }
}

}  // namespace

void PurchaseLog::Log(const OnIapEvent& event) {
  const IAPLoggingState state = StateOf(event);
  if (state == IAPLoggingState::Success) {
    ZephraHelper::Instance().SetCustomDimension("has_iap", true);
    // Read from the save, so a no-ads purchase shows here only if it was stored before Log is
    // called.
    ZephraHelper::Instance().SetCustomDimension("has_no_ads", PlayerPrefsProperties::HasNoAds());
  }
  const auto product = ProductKind::FindProduct(event.productId);
  const auto* names = product ? std::ranges::find(kProducts, product->kind, &LoggedProduct::kind) : nullptr;
  // Null means that no table has the product, the end that its kind has no row; both stop here.
  if (!names || names == std::end(kProducts)) return;
  // Fills the {0} of the names: 80 gems and no tickets give "80_gems" and "80 Gems". Names without
  // a placeholder ignore it.
  const int amount = product->gems + product->rvTickets;
  const std::string type = engine::Format(names->type, amount);
  const std::string name = engine::Format(names->name, amount);
  const bool isNoAds = product->kind == ShopProducts::kNoAds;
  const std::string source = isNoAds ? "no_ads" : "iap_store";
  // Either true or nothing at all; false is never sent.
  const std::optional<bool> isSandbox = Localytics::IsSandbox() ? std::optional(true) : std::nullopt;

  if (state == IAPLoggingState::Success) TellOthers(event, name);
  // For no-ads the price comes from the game's configuration instead of the product.
  Localytics::Log_LTVIAP(state, product->cash, product->gems, product->rvTickets, 0, event, source, isSandbox,
                         isNoAds ? GameConfigTable::NoAdsProductUsdPrice() : product->price);
  if (names->isIncome) {
    Localytics::Log_LTVIncome(state, type, name, product->cash, product->gems, product->rvTickets, 0, source);
  }
  Localytics::Log_IAP(product->id, type, engine::EnumText(state), name, product->gems, product->cash,
                      product->rvTickets, 0, event, isSandbox);
  // No-ads has no shelf and ends here, so anything added below would miss it.
  if (!names->shelf) return;
  Localytics::Log_HardCurrencyPurchase(type, name, product->PriceText(), names->shelf, product->gems,
                                       product->cash, product->rvTickets, 0);
}

}  // namespace game

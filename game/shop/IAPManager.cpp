/*
 * Carries a purchase from the tap to the thanks. Buy notes a promise of the product and asks the
 * store; answers come back through OnIapResult, for this purchase or an earlier one. Complete
 * finds what was paid for, grants it together with the payment's token in one save, and then has
 * the store consume it and the player thanked. isIapProcessing_ covers the wait between Buy and
 * EndPurchase, and no grant depends on it. Init has to run first: it listens for the answers and
 * gives the store its product ids.
 */
#include "game/shop/IAPManager.h"

#include "engine/base/Clock.h"
#include "engine/base/ObjectJson.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Facts.h"
#include "framework/AlertViewHelper.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveTogether.h"
#include "game/services/IapEvents.h"
#include "game/services/IapHelper.h"
#include "game/services/LoggingTcrHelper.h"
#include "game/services/SessionProperties.h"
#include "game/services/ZephraHelper.h"
#include "game/shop/PurchaseLog.h"
#include "game/shop/ShopEvents.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<IAPManager> registeredIAPManager;

constexpr double kPatience = 60;             // real seconds
constexpr const char* kPending = "pending";  // the store's word for a payment that is on its way

// The names of the payments that were granted.
const SavedValue<std::vector<std::string>> grantedPayments{"GrantedPayments"};
// What the player was promised when he asked for it: a payment may take days, and by then the tables can have
// other rows.
const SavedValue<std::vector<std::string>> promisedProducts{"PromisedProducts"};

Product ReadPromise(const std::string& promise) {
  Product product;
  engine::FromJson(promise, product);
  return product;
}

void Forget(std::vector<std::string>& promises, const std::string& productId) {
  std::erase_if(promises, [&](const std::string& promise) { return ReadPromise(promise).id == productId; });
}

void Promise(const Product& product) {
  // There is at most one promise for a product id: a newer one replaces the older.
  promisedProducts.Change([&](auto& promises) {
    Forget(promises, product.id);
    promises.push_back(engine::ToJson(product));
  });
}

std::optional<Product> FindPaid(const std::string& productId) {
  // Promises go before the tables. These serve for payments without a promise, such as a gift or a
  // purchase that comes back after the save was lost.
  for (const std::string& promise : promisedProducts()) {
    if (const Product product = ReadPromise(promise); product.id == productId) return product;
  }
  return ProductKind::FindProduct(productId);
}

// Has to run inside one SaveAndWait: if the goods and the token reached the disk apart, a kill in
// between could lose the goods or grant them twice. Complete has already made sure that the kind
// exists.
void GrantPaid(const Product& product, const std::string& payment) {
  Wallet::Of(CurrencyType::Money).Gain(product.cash, /*isNoAnim=*/true);
  Wallet::Of(CurrencyType::RvTicket).Gain(product.rvTickets);
  Wallet::Of(CurrencyType::Gem).Gain(product.gems);
  if (const auto grant = ProductKind::Find(product.kind)->grant) grant(product);
  grantedPayments.Change([&](auto& payments) { payments.push_back(payment); });
  promisedProducts.Change([&](auto& promises) { Forget(promises, product.id); });
  PlayerPrefsProperties::HasIap.Set(true);
  PlayerPrefsProperties::HardCurrencyPurchaseCount.Change([](int& count) { ++count; });
  PlayerPrefsProperties::HardCurrencyPurchaseCountToday.Change([](int& count) { ++count; });
}

// Cash goes before gems and gems before tickets: cash with gems gives All, gems with tickets give
// Gem.
CurrencyType CurrencyIn(const Product& product) {
  if (product.cash > 0) return CurrencyType::All;
  return product.gems > 0 ? CurrencyType::Gem : CurrencyType::RvTicket;
}

}  // namespace

void IAPManager::Init() {
  // Comes before the store is started below, so that the open payments it tells of are heard.
  EventCenter::RegisterEvent<OnIapEvent, &IAPManager::OnIapResult>(this);
  engine::Facts::Add("gems", *this, [] { return std::to_string(Wallet::Of(CurrencyType::Gem).Amount()); });
  engine::Facts::Add("tokens", *this,
                     [] { return std::to_string(Wallet::Of(CurrencyType::NanoToken).Amount()); });
  engine::Facts::Add("bought", *this,
                     [] { return std::to_string(PlayerPrefsProperties::HardCurrencyPurchaseCount()); });

  LoggingTcrHelper::Instance().AddIgnoreIapId(std::string(Constant::PRE_REG_PRODUCT_ID));
  if (PlayerPrefsProperties::HasIap()) ZephraHelper::Instance().SetCustomDimension("has_iap", true);

  std::vector<std::string> consumable, nonConsumable;
  // isUsedUp sorts the ids here and decides in Complete whether a payment is consumed.
  for (const ProductRules& kind : ProductKind::All()) {
    for (const Product& product : kind.all()) {
      (kind.isUsedUp ? consumable : nonConsumable).push_back(product.id);
    }
  }
  IapHelper::Instance().Init(consumable, nonConsumable);
}

void IAPManager::Buy(const Product& product, const std::string& source) {
  // Reads the old flag and sets it in one step. A second tap ends here, before it can overwrite
  // productId_ or the promise.
  if (std::exchange(isIapProcessing_, true)) return;
  productId_ = product.id;
  source_ = source;
  Promise(product);
  EventCenter::PostEvent<OnIAPPurchaseAnimStartEvent>();
  // The timer runs before the store is asked, because the answer can come within BuyProduct, and
  // EndPurchase then has to find the timer to stop it.
  StartTask(waiting_, WaitForAnswer());
  IapHelper::Instance().BuyProduct(product.id, source);
}

// The store may never answer. What was paid is granted whenever it does.
engine::FrameTask IAPManager::WaitForAnswer() {
  co_await engine::RealSeconds(kPatience);
  EndPurchase();
}

void IAPManager::EndPurchase() {
  // The answer and the timeout can both arrive here. The later one finds the flag down and posts
  // no second end event.
  if (!std::exchange(isIapProcessing_, false)) return;
  StopTask(waiting_);
  EventCenter::PostEvent(OnIAPPurchaseAnimEndEvent{});
}

void IAPManager::OnIapResult(OnIapEvent& event) {
  if (event.state == IapState::Attempt) return PurchaseLog::Log(event);
  if (event.state == IapState::Completed || event.state == IapState::Restored) {
    Complete(event);
  }
  if (event.error == kPending) {
    TellOfPendingPayment();
  } else if (event.state == IapState::Failed) {
    TellOfFailure();
  }
  // Cancelled with the pending word means that the payment may still come, so it isn't logged as
  // over.
  const bool isStillOpen = event.state == IapState::Cancelled && event.error == kPending;
  if ((event.state == IapState::Failed || event.state == IapState::Cancelled) && !isStillOpen) {
    PurchaseLog::Log(event);
  }
  // An old payment that is told of meanwhile leaves a running purchase of another product alone.
  if (event.productId == productId_) EndPurchase();
}

void IAPManager::Complete(const OnIapEvent& payment) {
  // The token tells payments apart: the same product bought twice has two tokens and is granted
  // twice, one token told of twice is granted once.
  const bool isNew = !Contains(grantedPayments(), payment.token);
  const auto product = FindPaid(payment.productId);
  const ProductRules* kind = product ? ProductKind::Find(product->kind) : nullptr;
  if (!kind) {  // it stays open, for a version that knows it
    return framework::BvDebug::LogError("IAPManager", "Nobody knows what was paid for: " + payment.productId);
  }
  // A known payment goes on only if it has to be consumed. That closes one whose game was killed
  // after the save but before the store was told.
  if (!isNew && !kind->isUsedUp) return;

  // This and isFirst are read before the grant, which can change both.
  hadNoAds_ = PlayerPrefsProperties::HasNoAds();
  const bool isFirst = !PlayerPrefsProperties::HasIap();
  if (isNew && EnableFeatureTable::EnableNonLEDCollectAnim()) {
    EventCenter::PostEvent(
        OnDelayCurrencyUpdateAnim{.IsDelayAnim = true, .CurrencyType = CurrencyIn(*product)});
  }
  const bool isKept = SaveAndWait([&] {
    if (isNew) GrantPaid(*product, payment.token);
  });
  // Without a save on the disk the payment stays open, so that the store can tell of it again.
  if (isKept && kind->isUsedUp) IapHelper::Instance().ForceConsumeProduct(product->id);
  if (!isNew) return;
  PurchaseLog::Log(payment);
  if (isFirst) EventCenter::PostEvent(OnBoughtIapEvent{});
  Thank(*product);
}

void IAPManager::Thank(const Product& product) {
  granted_ = product;
  UIManager::WaitUntilStart(engine::Callback<>(this, [this, product] {
    thankedFor_ = product.Contents();
    ProductKind::Find(product.kind)->announce();
    thankedFor_.clear();
  }));
}

void IAPManager::TellOfPendingPayment() {
  framework::AlertViewHelper::Instance().ShowAlertView(LocalizationHelperBase::GetText("AppName"),
                                                       LocalizationHelperBase::GetText("PaymentPending"),
                                                       LocalizationHelperBase::GetText("Ok"));
}

void IAPManager::TellOfFailure() {
  const bool isOnline = engine::IsOnline();
  if (auto* interface = UIManager::Instance()) {
    interface->OpenCommonPopup(
        LocalizationHelperBase::GetText(isOnline ? "BuyIapFailed" : "NetworkDisconnected"),
        MessageType::PurchaseFailed);
  }
}

// Yen have no parts.
std::string IAPManager::GetLocalizedPriceText(const std::string& productId, const std::string& defaultText) {
  std::string price = IapHelper::Instance().GetLocalizedPriceText(productId, defaultText);
  // Cuts at the last point: "¥1,200.00" becomes "¥1,200". Without a point rfind gives npos, and
  // the whole text is kept.
  for (const std::string_view yen : {"JPY", "JP¥", "¥"}) {
    if (price.starts_with(yen)) return price.substr(0, price.rfind('.'));
  }
  return price;
}

}  // namespace game

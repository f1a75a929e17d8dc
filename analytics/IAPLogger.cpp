/*
 * Turns purchase messages from Android into analytics events. Successful purchases wait in a queue
 * that one task works through, one at a time, because the price answer lands in fields that they
 * share. Each asks the plugin for its price, waits for SaveItemPrice or the timeout, logs what
 * should be logged and then marks its order in the preferences. Failed purchases skip the queue
 * and are logged at once. OnCreated has to come first, since purchase messages count only for the
 * registered instance.
 */
#include "analytics/IAPLogger.h"

#include <algorithm>

#include "analytics/ZephraCloud.h"
#include "core/JsonAuthority.h"
#include "core/Parsing.h"
#include "core/Strings.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "platform/AndroidBridge.h"

namespace analytics {
namespace {

using core::Strings;
using engine::Preferences;

const engine::Registered<IAPLogger> registeredIAPLogger;

engine::PerRun<engine::Ref<IAPLogger>> instance;

// The receipt is JSON text within the JSON, so it has to be read in a second step.
struct PurchaseResponse {
  std::string receipt;
  std::string signature;
  static auto Fields() { return engine::Fields<&PurchaseResponse::receipt, &PurchaseResponse::signature>(); }
};

// A 1 stored under this key marks an order as done. With another prefix, orders from earlier runs
// would no longer be recognised.
std::string KeyOf(const std::string& orderId) {
  return "IAPLogger_LoggedTX_" + orderId;
}

}  // namespace

void IAPLogger::OnCreated() {
  // A second logger stops here: it isn't registered, and its purchase messages are ignored.
  if (*instance) return;
  *instance = this;
  Owner().SurviveSceneLoads();
  const std::string id = Ask(tenjinAnalyticsInstallationIdGetter, "tenjinAnalyticsInstallationIdGetter");
  // Without an id the field keeps its default text, which then goes out with the events.
  if (!id.empty()) analyticsInstallationID_ = id;
}

std::string IAPLogger::Ask(const StaticStringGetterBinding& binding, std::string_view name) const {
  std::string value, error;
  if (!binding.TryGetString(value, error)) {
    engine::Log::Error(engine::Format("IAPLogger {0} is invalid: {1}", name, error), this);
  }
  return value;
}

std::string IAPLogger::AskQuietly(const StaticStringGetterBinding& binding) {
  std::string value, error;
  binding.TryGetString(value, error);
  return value;
}

// ---- purchases

void IAPLogger::OnSuccessfulPurchase(std::string receipt) {
  if (*instance != this) return;
  backlog_.push_back(std::move(receipt));
  // While a task is at work, a new receipt only joins the queue, and the running loop gets to it.
  if (!handling_) StartTask(handling_, HandleBacklog());
}

engine::FrameTask IAPLogger::HandleBacklog() {
  while (!backlog_.empty()) {
    const std::string text = std::move(backlog_.front());
    // Taken out before the wait below, during which new receipts may be added.
    backlog_.pop_front();
    if (text.empty()) continue;
    const auto response = core::JsonAuthority::TryRead<PurchaseResponse>(text);
    auto receipt = response ? core::JsonAuthority::TryRead<BillingReceipt>(response->receipt) : std::nullopt;
    if (receipt) {
      co_await HandlePurchase(std::move(*receipt), response->signature);
    } else {
      engine::Log::Error("IAPLogger can't read a receipt", this);
    }
  }
}

engine::FrameTask IAPLogger::HandlePurchase(BillingReceipt receipt, std::string signature) {
  const std::string key = KeyOf(receipt.orderId);
  // Receipts without an order id would all share one key, so they are neither looked up here nor
  // marked at the end.
  if (!receipt.orderId.empty() && Preferences::GetInt(key) == 1) co_return;
  const std::string source = Ask(iapSourceGetter, "iapSourceGetter");
  // This clears gotPrice_, so it must come before the wait; otherwise the answer for the purchase
  // before would end it at once.
  AskPrice(receipt);
  // With the default of 15 this allows 17 seconds.
  const engine::Wait patience = engine::RealSeconds(requestTimeOutInSeconds + 2);
  co_await engine::Until([this, &patience] { return gotPrice_ || patience.IsOver(); });

  IAPAttributes attributes(receipt, source, price_);
  attributes.signature = signature;
  if (!gotPrice_) attributes.errorString = "Timeout when getting price from the store";
  // A blank order id passes only with a price that is zero or unknown: at -1 it is logged, at 4.99
  // it is not.
  const bool isKnown = !engine::Trim(receipt.orderId).empty() || attributes.displayPrice <= 0;
  if (!attributes.IsRenewal() && isKnown) {
    AddBundle(attributes);
    // The store's answer may also make it a subscription. IsRenewal reads this field, so it has to
    // be asked before, while the event names below need the new value.
    attributes.isSubscription |= isAutoRenewing_;
    LogIAPEvent("Attempt", attributes);
    LogIAPEvent("Success", attributes);
  }
  if (receipt.orderId.empty()) co_return;
  // Renewals are marked too, though nothing was logged for them. The mark comes after the events,
  // so an order whose wait was cut short by the end of the program stays unmarked.
  Preferences::SetInt(key, 1);
  Preferences::Flush();
}

void IAPLogger::AskPrice(const BillingReceipt& receipt) {
  price_ = {};
  gotPrice_ = false;
  isAutoRenewing_ = receipt.autoRenewing;
  try {
    if (const auto plugin = platform::AndroidBridge::FindClass(PLUGIN_NAME)) {
      plugin->Call(receipt.autoRenewing ? "getSubscriptionPrice" : "getItemPrice", receipt.productId);
    }
  } catch (const platform::AndroidError& failure) {
    // A failed call doesn't end the purchase: gotPrice_ stays false, and it goes on with the
    // unknown price after the timeout.
    engine::Log::Exception(failure, this);
  }
}

void IAPLogger::SaveItemPrice(std::string answer) {
  // Set even when the answer can't be used, which ends the wait early and leaves the price at -1
  // without a timeout error.
  gotPrice_ = true;
  const auto parts = engine::Split(std::string_view(answer), ';');
  if (parts.size() < 2) return;
  const int64_t millionths = core::Parsing::TryParse<int64_t>(parts[0]).value_or(0);
  // "990000;USD;1" becomes 0.99 in USD, and a subscription. Any negative number becomes -1, the
  // unknown price.
  price_ = {millionths < 0 ? -1 : static_cast<double>(millionths) * 0.000001, std::string(parts[1])};
  if (parts.size() > 2) isAutoRenewing_ = parts[2] == "1";
}

void IAPLogger::OnFailedPurchase(std::string billingResponse) {
  if (*instance != this) return;
  // The price of 0 would make the attempt look like a free item; the currency "N/A" keeps "PP_"
  // off its name.
  IAPAttributes attributes({}, Ask(iapSourceGetter, "iapSourceGetter"), {0, "N/A"});
  attributes.productId = AskQuietly(currentProductIDGetter);
  if (attributes.productId.empty()) attributes.productId = "No Backup ID Provided";
  AddBundle(attributes);
  const size_t begin = billingResponse.find('[');
  const size_t end = billingResponse.find(']');
  // "Failed [NO_ITEM] now" gives "NO_ITEM"; without a "[" before the first "]" the whole text is
  // used.
  const bool isQuoted = begin != std::string::npos && end != std::string::npos && begin < end;
  attributes.errorString = isQuoted ? billingResponse.substr(begin + 1, end - begin - 1) : billingResponse;
  LogIAPEvent("Attempt", attributes);
  LogIAPEvent("Fail", attributes);
}

void IAPLogger::AddBundle(IAPAttributes& attributes) const {
  const std::string bundle = AskQuietly(currentBundleGetter);
  if (!bundle.empty()) attributes.productId += "_" + bundle;
}

// ---- events

bool IAPLogger::IsOptimalIap(std::string productId) const {
  const std::string bundle = AskQuietly(currentBundleGetter);
  // Undoes AddBundle, so "coins_spring" in the bundle "spring" is looked up as "coins". This comes
  // before the change to lower case, because the bundle is compared as it is written.
  if (!bundle.empty() && productId.ends_with("_" + bundle)) {
    productId.resize(productId.size() - bundle.size() - 1);
  }
  const std::string list = AskQuietly(optimalIAPListGetter);
  productId = Strings::ToLower(std::move(productId));
  // An empty product would otherwise match an empty entry in the list.
  return !productId.empty() && std::ranges::any_of(engine::Split(list, ';'), [&](std::string_view entry) {
    return Strings::ToLower(std::string(engine::Trim(entry))) == productId;
  });
}

void IAPLogger::LogIAPEvent(std::string_view state, const IAPAttributes& attributes) const {
  LogIAPEvent(state, attributes, false);
  // The optimal event comes in addition to the ordinary one, not in its place.
  if (IsOptimalIap(attributes.productId)) LogIAPEvent(state, attributes, true);
}

void IAPLogger::LogIAPEvent(std::string_view state, const IAPAttributes& attributes,
                            bool logAsOptimal) const {
  // Comparing with exactly 0 works because the price was rounded to hundredths; an unknown price
  // of -1 is not free.
  const bool isFree = attributes.displayPrice == 0;
  std::string name = logAsOptimal ? "LTV_Optimal_" : "LTV_";
  if (attributes.isSubscription) {
    name += isFree ? "Subscription_Trial_" : "Subscription_";
  } else {
    name += "IAP_";
    // A free item that succeeds gives "PP_LTV_IAP_Success", a paid one "LTV_IAP_Success", and a
    // free subscription "LTV_Subscription_Trial_Success".
    if (isFree && state != "Fail" && attributes.displayCurrency != "N/A") name.insert(0, "PP_");
  }
  ZephraCloud::BuildEvent(name.append(state))
      .Attribute("product_id", attributes.productId)
      .Attribute("is_sandbox", attributes.isSandbox)
      .Attribute("is_verified", attributes.isVerified)
      .Attribute("transaction_id", attributes.transactionId)
      .Attribute("original_transaction_id", attributes.originalTransactionId)
      .Attribute("source", attributes.source)
      .Attribute("display_price", attributes.displayPrice)
      .Attribute("display_currency", attributes.displayCurrency)
      .Attribute("error_string", attributes.errorString)
      .Attribute("receipt_string", attributes.receiptString)
      .Attribute("analytics_installation_id", analyticsInstallationID_)
      .Attribute("transaction_type", "purchase")
      .Attribute("signature", attributes.signature)
      .LogNow();
}

}  // namespace analytics

/*
 * Passes installs, events, purchases and advertisement earnings to the attribution service, as far
 * as the player's privacy choices allow. Init tells the service those choices, connects and then
 * sends what has waited. Before Init, the reporting methods only fill their queues; afterwards
 * each one fills its queue and empties it at once. The opt-out is looked up both when something is
 * queued and when it is sent, as the player may change his mind in between.
 */
#include "game/services/TenjinHelper.h"

#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"
#include "game/services/CmpHelper.h"
#include "game/tables/EnableFeatureTable.h"
#include "platform/OutsideService.h"

namespace game {
namespace {

using framework::GlobalContext;

constexpr platform::OutsideService kTenjin("tenjin");

bool IsOptOut() {
  return framework::PrivacyHelper::Instance().IsOptOut();
}

// A refusal is logged here, so one refused operation doesn't keep the following ones from being
// tried.
void Tell(std::string_view operation, engine::Value::Map what = {}) {
  try {
    kTenjin.Tell(operation, std::move(what));
  } catch (const platform::ServiceError& refusal) {
    framework::BvDebug::LogErrorFormat("Tenjin", "{0}", refusal.what());
  }
}

// Coming back to the game connects again, unless the player has opted out by then.
void OnFocus(bool isFocused) {
  if (isFocused && !IsOptOut()) Tell("Connect");
}

}  // namespace

void TenjinHelper::Init() {
  framework::EventCenter::RegisterEvent<framework::OnOptOutEvent, &TenjinHelper::OptOut>(this);
  // The choices go out before Connect, so that the service knows them when the connection is made.
  SetTenjinOptInOut();
  SetTenjinConsentDMA();
  Connect();
  isInit_ = true;
  SendCacheEvents();
}

std::string TenjinHelper::AnalyticsInstallationId() {
  return IsOptOut() ? "" : kTenjin.InstallationId();
}

// ---- the player's choices

void TenjinHelper::SetTenjinOptInOut() {
  // The form counts only when both switches are on.
  const bool hasForm =
      EnableFeatureTable::EnableTenjinOptInOutUsingCMP() && EnableFeatureTable::EnableCmpHelper();
  if (IsOptOut()) {
    OptOut();
  } else if (CmpHelper::Instance().HasUserConsentedToPurpose1() || hasForm) {
    // With no opt-out, no consent and no form, the service is told nothing here.
    Tell("OptInOutUsingCMP");
  }
}

// The switch counts where nobody has to be asked.
void TenjinHelper::SetTenjinConsentDMA() {
  // With "not required", the switch on and no opt-out, the answer is OptInGoogleDMA. An opt-out
  // turns it into OptOutGoogleDMA whatever the other two say.
  const bool isFree =
      CmpHelper::CmpChoice() == "not required" && EnableFeatureTable::EnableTenjinConsentDMA();
  const bool isAllowed = !IsOptOut() && (isFree || CmpHelper::Instance().HasUserConsentedToPurpose1());
  Tell(isAllowed ? "OptInGoogleDMA" : "OptOutGoogleDMA");
}

void TenjinHelper::OptIn() {
  Tell("OptIn");
}

void TenjinHelper::OptOut() {
  Tell("OptOut");
}

// ---- what it hears

void TenjinHelper::Connect() {
  const bool isAmazon =
      GlobalContext::Environment().androidIapPlugin == framework::AndroidIapPluginEnum::Amazon;
  // Told before connecting, and even after an opt-out, which holds back only the Connect below.
  Tell("SetAppStoreType", {{"type", isAmazon ? "amazon" : "googleplay"}});
  if (!IsOptOut()) Tell("Connect");
  engine::Input::OnFocusChanged() += engine::Callback<bool>::To<&OnFocus>();
}

void TenjinHelper::SendEvent(const std::string& eventName) {
  // Events of debug builds or opted-out players are dropped, not kept for later.
  if (GlobalContext::Environment().IsDebugBuild() || IsOptOut()) return;
  cacheEventQueue_.push_back(eventName);
  if (isInit_) SendCacheEvents();
}

void TenjinHelper::Transaction(const OnIapEvent& data) {
  if (GlobalContext::Environment().IsDebugBuild() || IsOptOut()) return;
  // A purchase without an order ID is left out, since that ID is sent as the transactionId.
  if (data.state != IapState::Completed || data.orderID.empty() || !EnableFeatureTable::IapLogToTenjin())
    return;
  Instance().cacheTransactionQueue_.push_back(data);
  if (Instance().isInit_) Instance().SendCacheEvents();
}

void TenjinHelper::SubscribeImpressions() {
  if (EnableFeatureTable::EnableTenjinAdImpressionLogging() && !IsOptOut())
    Tell("SubscribeAppLovinImpressions");
}

void TenjinHelper::SendAdmobImpressionFromJson(const std::string& json) {
  if (IsOptOut()) return;
  Instance().cachedAdmobImpressionQueue_.push_back(json);
  if (Instance().isInit_) Instance().SendCacheEvents();
}

void TenjinHelper::SendCacheEvents() {
  // The queue is emptied before the first event is sent: whatever is added meanwhile goes into a
  // fresh queue, and nothing is sent twice. The three queues go out one after the other, so the
  // order between an event and a purchase that both waited is not kept.
  for (const std::string& name : std::exchange(cacheEventQueue_, {})) {
    if (!IsOptOut()) Tell("SendEvent", {{"name", name}});
  }
  for (const OnIapEvent& data : std::exchange(cacheTransactionQueue_, {})) {
    if (IsOptOut()) continue;
    // The real service also gets receipt and signature, by which it checks the purchase. They stand in no
    // file of ours.
    Tell("Transaction", {{"productId", data.productId},
                         {"currencyCode", data.currencyCode},
                         {"quantity", 1},
                         {"unitPrice", data.price},
                         {"transactionId", data.orderID}});
  }
  for (const std::string& json : std::exchange(cachedAdmobImpressionQueue_, {})) {
    if (!IsOptOut()) Tell("AppLovinImpressionFromJSON", {{"json", json}});
  }
}

}  // namespace game

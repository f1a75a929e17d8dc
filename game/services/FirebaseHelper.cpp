/*
 * Passes events, failures, user data and push topics to the Firebase service; events and failures
 * are dropped once the player has opted out. Init asks whether the service is there, and events
 * logged before the answer wait in cacheDataQueue_ until isInit_ is set. Refusals by the service
 * end in Tell as a warning. The push token stays in firebaseToken_ for later calls.
 */
#include "game/services/FirebaseHelper.h"

#include "framework/ApplicationInfo.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "framework/PrivacyHelper.h"
#include "framework/UtilityApi.h"
#include "game/services/ParlivoPlugin.h"
#include "platform/OutsideService.h"

namespace game {
namespace {

using engine::Value;
using framework::BvDebug;

constexpr platform::OutsideService kFirebase("firebase");
constexpr const char* kTag = "Firebase";

bool IsOptOut() {
  return framework::PrivacyHelper::Instance().IsOptOut();
}

// Nobody who wants to tell something has to fail because of it.
void Tell(std::string_view operation, Value::Map what) {
  try {
    kFirebase.Tell(operation, std::move(what));
  } catch (const platform::ServiceError& refusal) {
    // Only a ServiceError ends here; other exceptions still reach the caller.
    BvDebug::LogWarningFormat("FirebaseHelper: error={0}", refusal.what());
  }
}

}  // namespace

void FirebaseHelper::Init(std::function<void()> callback) {
  framework::EventCenter::RegisterEvent<framework::OnOptOutEvent, &FirebaseHelper::OptOut>(this);
  // Stored before the question goes out, because OnDependenciesChecked calls it.
  initCallback_ = std::move(callback);
  kFirebase.Ask(engine::Callback<bool>::To<&FirebaseHelper::OnDependenciesChecked>(this));
}

void FirebaseHelper::OnDependenciesChecked(bool isAvailable) {
  if (isAvailable) {
    // Set first, since SetCollecting does nothing without it.
    isInit_ = true;
    SetCollecting(!IsOptOut());
    // Nobody waits for the token here; asking early fills firebaseToken_ for later calls.
    if (!IsOptOut()) FetchFirebaseToken([](const std::string&) {});
    ProcessCachedEvents();
  } else {
    BvDebug::LogWarningFormat(kTag, "Could not resolve all Firebase dependencies: {0}", "UnavailableOther");
  }
  // Called after a failure too, so whoever waits for the start can go on.
  framework::UtilityApi::SafeCallback(initCallback_);
}

// ---- events

void FirebaseHelper::LogEventWithParameters(const std::string& eventName, Value::Map parameters) {
  if (IsOptOut()) return;
  // Goes through the queue even when the service is ready, so events keep their order.
  cacheDataQueue_.push_back({eventName, std::move(parameters)});
  if (isInit_) ProcessCachedEvents();
}

void FirebaseHelper::ProcessCachedEvents() {
  // The queue is emptied before anything is told, so after an opt-out the rest is dropped and not
  // kept for later.
  for (CacheData& event : std::exchange(cacheDataQueue_, {})) {
    if (IsOptOut()) return;
    Value::Map what{{"name", event.eventName}};
    if (!event.parameters.empty()) what["parameters"] = std::move(event.parameters);
    Tell("LogEvent", std::move(what));
  }
}

void FirebaseHelper::LogEventToCrashlytics(const std::string& eventName) {
  // Unlike events these aren't queued: a text that comes before isInit_ is dropped.
  if (isInit_ && !IsOptOut()) Tell("Log", {{"text", eventName}});
}

void FirebaseHelper::LogException(const std::exception& failure) {
  if (isInit_ && !IsOptOut()) Tell("LogException", {{"text", failure.what()}});
}

// ---- who is told of

void FirebaseHelper::SetCollecting(bool isCollecting) {
  if (!isInit_) return;
  Tell("SetCollectionEnabled", {{"isEnabled", isCollecting}});
  // Switching off is told as well, but the id and the keys follow only when collecting is on.
  if (!isCollecting) return;
  SetUseerId();
  UpdateCrashlyticsKey();
}

void FirebaseHelper::SetUseerId() {
  Tell("SetUserId", {{"id", framework::ApplicationInfo::Udid()}});
}

void FirebaseHelper::UpdateCrashlyticsKey() {
  const int flight = framework::GlobalContext::Flight().FlightNumberForLogging();
  Tell("SetCustomKeys", {{"Flight", std::to_string(flight)},
                         {"Debug", framework::GlobalContext::Environment().IsDebugBuild() ? "YES" : "NO"},
                         {"Country", framework::DeviceInfoUtility::Instance().GetRegion()}});
}

// ---- push messages

void FirebaseHelper::FetchFirebaseToken(std::function<void(const std::string&)> callback) {
  // A known token is given at once, before this call returns.
  if (!firebaseToken_.empty()) return callback(firebaseToken_);
  kFirebase.Ask(engine::Callback<bool>(this, [this, callback = std::move(callback)](bool isWell) {
    // After a failure the callback isn't called at all, so no caller may depend on it to go on.
    if (!isWell) return;
    OnTokenReceived("push-" + framework::ApplicationInfo::Udid());
    callback(firebaseToken_);
  }));
}

// Whoever has the token can write to this device, so it stands in no log.
void FirebaseHelper::OnTokenReceived(const std::string& token) {
  firebaseToken_ = token;
  if (ParlivoPlugin::IsInit()) ParlivoPlugin::SetFirebaseToken(token);
}

void FirebaseHelper::SubscribeAsync(const std::string& topic) {
  Tell("Subscribe", {{"topic", topic}});
}

void FirebaseHelper::UnsubscribeAsync(const std::string& topic) {
  Tell("Unsubscribe", {{"topic", topic}});
}

}  // namespace game

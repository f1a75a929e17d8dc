/*
 * Drives the support chat through its Java class and remembers for the run whether it was started
 * and whether it is open. Init comes first: it creates the receiver that notices the player's
 * return, and calls sent through TellAfterInit are dropped with an error before it. Those sent
 * through Tell go out at any time. Opening the chat leaves a callback with the receiver, which
 * marks the chat as closed a second after the return.
 */
#include "game/services/ParlivoPlugin.h"

#include "engine/base/Json.h"
#include "engine/base/PerRun.h"
#include "engine/scene/SceneObject.h"
#include "framework/AndroidPlugin.h"
#include "framework/ApplicationInfo.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/ParlivoReceiver.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::GlobalContext;

constexpr framework::AndroidPlugin kParlivo("com.brimvel.parlivo.Parlivo");
constexpr const char* kUser = "Pebbleford player";

// isInit is never taken back during a run. closing is the pending delay that will clear isOpen.
struct State {
  bool isInit = false;
  bool isOpen = false;
  engine::TaskHandle closing;
};
engine::PerRun<State> state;

// `operation` is the one of this class that the log names when the chat can't do it.
template <class... Args>
void Tell(const char* method, const char* operation, const Args&... arguments) {
  kParlivo.Tell(method, engine::Format("ParlivoPlugin.{0} failed! ParlivoClass = null", operation),
                arguments...);
}
// A call before Init is logged and lost, not kept for later, so the caller has to repeat it. After
// Init the same text serves as the plugin's error message.
template <class... Args>
void TellAfterInit(const char* method, const char* operation, const Args&... arguments) {
  const std::string error =
      engine::Format("ParlivoPlugin.{0} failed! Please run after the ParlivoPlugin.Init method!", operation);
  state->isInit ? kParlivo.Tell(method, error, arguments...) : framework::BvDebug::LogError(error);
}

// Others may still take the return from the chat for one from another program.
void Close() {
  constexpr float kSeconds = 1;
  // The handle is kept so that OpenParlivo can stop the delay. If the chat is opened again half a
  // second after closing, the old delay would otherwise mark it closed while it is showing.
  state->closing = framework::SceneObjectApi::DelayCallback(GlobalContext::Instance(), kSeconds,
                                                            [] { state->isOpen = false; });
}

}  // namespace

// Only the first call counts; a later one with another name or profile changes nothing. The flag
// is set before the Java call and stays set even if that fails.
void ParlivoPlugin::Init(const std::string& username, const std::string& profileId) {
  if (std::exchange(state->isInit, true)) return;
  // The receiver is there before the chat starts, and OpenParlivo relies on it.
  engine::SceneObject::Create("ParlivoReceiver").Add<ParlivoReceiver>();
  kParlivo.Tell("engineInit", "ParlivoPlugin.Init: Initialize failed!",
                framework::ApplicationInfo::BundleId(), username, profileId);
}

bool ParlivoPlugin::IsInit() {
  return state->isInit;
}

bool ParlivoPlugin::InitParlivo() {
  // The switch is asked first, so the answer is false while it is off, even after Init has run.
  if (!EnableFeatureTable::EnableParlivo()) return false;
  // If someone else called Init directly, this returns true without applying the settings below.
  if (IsInit()) return true;
  Init(kUser, "");
  EnableFAQ(false);
  // Has to follow Init, since the id travels as custom metadata, which is dropped before it.
  SetAdvertisingId(framework::DeviceInfoUtility::Instance().GetAdvertisingId());
  // The token is delivered to SetFirebaseToken by a callback, so it may not be known yet when this
  // returns.
  FirebaseHelper::Instance().FetchFirebaseToken(&SetFirebaseToken);
  return true;
}

void ParlivoPlugin::OpenParlivo(std::function<void()> onCloseCallback) {
  // Before Init there is no receiver: the state stays closed, onCloseCallback is discarded, and
  // the call below only logs the error.
  if (ParlivoReceiver* receiver = ParlivoReceiver::Instance()) {
    engine::Component::StopTask(state->closing);
    state->isOpen = true;
    // Handed over before the chat opens, so that the return can't be missed.
    receiver->OnOpenParlivo([close = std::move(onCloseCallback)] {
      // Only starts the delay, so IsOpen is still true while the caller's callback runs.
      Close();
      if (close) close();
    });
  }
  TellAfterInit("openParlivoFromEngine", "OpenParlivo");
}

bool ParlivoPlugin::IsOpen() {
  return state->isOpen;
}

bool ParlivoPlugin::IsTapRemoteNotification() {
  return kParlivo.Ask("isTapEngineNotification", false,
                      "ParlivoPlugin.IsTapRemoteNotification failed! ParlivoClass = null");
}

// ---- who the player is

std::string ParlivoPlugin::GetUDID() {
  return kParlivo.Ask("getUDID", std::string(), "ParlivoPlugin.GetUDID failed! ParlivoClass = null");
}
void ParlivoPlugin::SetUsername(const std::string& username) {
  TellAfterInit("setUsername", "SetUsername", username);
}
void ParlivoPlugin::SetProfileId(const std::string& profileId) {
  Tell("setProfileId", "SetProfileId", profileId);
}
void ParlivoPlugin::SetVipStatus(const std::string& vipStatus) {
  TellAfterInit("setVipStatus", "SetVipStatus", vipStatus);
}
void ParlivoPlugin::SetFirebaseToken(const std::string& firebaseToken) {
  Tell("setFirebaseToken", "SetFirebaseToken", firebaseToken);
}
void ParlivoPlugin::SetCustomMetaData(const Attributes& customMetaData) {
  TellAfterInit("engineSetCustomMetaData", "SetCustomMetaData", GetJsonString(customMetaData));
}
// An empty id is not sent, so it can't replace one given earlier.
void ParlivoPlugin::SetAdvertisingId(const std::string& advertisingId) {
  if (!advertisingId.empty()) SetCustomMetaData({{"advertisingId", advertisingId}});
}

// ---- what the chat is like

void ParlivoPlugin::SetInitMessage(const std::string& text, const std::string& customerSupportName) {
  TellAfterInit("setInitMessage", "SetInitMessage", text, customerSupportName);
}
void ParlivoPlugin::SetChatInputText(const std::string& inputText) {
  Tell("setChatInputText", "SetChatInputText", inputText);
}
void ParlivoPlugin::SetCustomConversationTitleText(const std::string& conversationTitleText) {
  Tell("setCustomConversationTitleText", "SetCustomConversationTitleText", conversationTitleText);
}
void ParlivoPlugin::SetCustomHeaderIconName(const std::string& headerIconName) {
  Tell("setCustomHeaderIconName", "SetCustomHeaderIconName", headerIconName);
}
void ParlivoPlugin::SetCustomHeaderColor(int r, int g, int b) {
  Tell("setCustomHeaderColor", "SetCustomHeaderColor", r, g, b);
}
// Uses the same Java method name as the overload with whole numbers; the arguments are passed on
// as floats, without conversion.
void ParlivoPlugin::SetCustomHeaderColor(float r, float g, float b) {
  Tell("setCustomHeaderColor", "SetCustomHeaderColor", r, g, b);
}
void ParlivoPlugin::SetDayNightMode(int mode) {
  Tell("setDayNightModeFromEngine", "SetDayNightMode", mode);
}
void ParlivoPlugin::EnableFAQ(bool enable) {
  Tell("enableFAQ", "EnableFAQ", enable);
}
void ParlivoPlugin::EnableSavePhoto(bool enable) {
  Tell("enableSavePhoto", "EnableSavePhoto", enable);
}
void ParlivoPlugin::EnableSendingImage(bool enable) {
  Tell("enableSendingImage", "EnableSendingImage", enable);
}
void ParlivoPlugin::EnableSendingVideo(bool enable) {
  Tell("enableSendingVideo", "EnableSendingVideo", enable);
}
// Unlike the switches above, the two for shaking need Init first.
void ParlivoPlugin::EnableShakeScreenshot(bool enable) {
  TellAfterInit("enableShakeScreenshot", "EnableShakeScreenshot", enable);
}
void ParlivoPlugin::EnableShakeReportBug(bool enable) {
  TellAfterInit("enableShakeReportBug", "EnableShakeReportBug", enable);
}

// ---- what the support shall know of

void ParlivoPlugin::TagEvent(const std::string& eventName, const Attributes& attributes) {
  // The attributes cross to Java as one JSON text, as do those of a purchase and the custom
  // metadata.
  TellAfterInit("engineTagEvent", "TagEvent", eventName, GetJsonString(attributes));
}
void ParlivoPlugin::TagPurchased(const std::string& itemName, const std::string& itemId,
                                 const std::string& itemType, const std::string& itemPrice,
                                 const Attributes& attributes) {
  TellAfterInit("engineTagPurchased", "TagPurchased", itemName, itemId, itemType, itemPrice,
                GetJsonString(attributes));
}

// No attributes give {}, not an empty text. Quotes and line breaks in the values are escaped by
// the writer, so callers pass them raw.
std::string ParlivoPlugin::GetJsonString(const Attributes& attributes) {
  engine::Value::Map map;
  for (const auto& [name, value] : attributes) map[name] = value;
  return engine::WriteJson(map);
}

}  // namespace game

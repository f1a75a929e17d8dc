/*
 * Answers the chat plugin with a single alert between two pause notices to the World. The game
 * opens it with openParlivoFromEngine; the other methods accept their arguments and do nothing, or
 * return a fixed answer.
 */
#include "engine/scene/World.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidBridge.h"
#include "platform/Diary.h"
#include "platform/android/Plugins.h"

// Nobody sits at the other end of this chat. It covers the game like the real one, which so goes into the
// background until the player is back.

namespace platform {
namespace {

void Open() {
  Diary::Write("chat", {});
  // The pause is handed to Later before the alert is shown, so even an alert that is answered at
  // once hands in the end of the pause after it. The answer itself doesn't matter: however the
  // alert reports back, the pause ends.
  AndroidBridge::Later([] { engine::World::NotifyPause(true); });
  AndroidAlerts::Show({.title = "Support", .message = "Nobody is here to answer.", .acceptButtonText = "OK"},
                      [](bool) { AndroidBridge::Later([] { engine::World::NotifyPause(false); }); });
}

}  // namespace

void AddSupportChat() {
  AndroidObject& chat = AndroidBridge::Define("com.brimvel.parlivo.Parlivo");
  chat.On("engineInit", [](const std::string&, const std::string&, const std::string&) {})
      .On("openParlivoFromEngine", &Open)
      .On("isTapEngineNotification", [] { return false; })
      .On("getUDID", [] { return std::string(); })
      .On("setDayNightModeFromEngine", [](int) {})
      .On("setCustomHeaderColor", [](const engine::Value&, const engine::Value&, const engine::Value&) {})
      .On("setInitMessage", [](const std::string&, const std::string&) {})
      .On("engineTagEvent", [](const std::string&, const std::string&) {})
      .On("engineTagPurchased", [](const std::string&, const std::string&, const std::string&,
                                   const std::string&, const std::string&) {});
  // These share a handler because each takes a single string. A setter with other arguments needs
  // an On of its own, like those above.
  for (const char* setting :
       {"setUsername", "setProfileId", "setVipStatus", "setFirebaseToken", "engineSetCustomMetaData",
        "setChatInputText", "setCustomConversationTitleText", "setCustomHeaderIconName"}) {
    chat.On(setting, [](const std::string&) {});
  }
  for (const char* option : {"enableFAQ", "enableSavePhoto", "enableSendingImage", "enableSendingVideo",
                             "enableShakeScreenshot", "enableShakeReportBug"}) {
    chat.On(option, [](bool) {});
  }
}

}  // namespace platform

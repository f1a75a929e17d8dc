/*
 * Sends one push message to this device once the game is paused. Arm checks the settings and
 * leaves the text in the single TestPush; OnPause takes it from there, fetches the device's token
 * and hands both to Send, which posts them as JSON and shows the outcome in an alert.
 */
#include "game/debug/TestPush.h"

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/ObjectJson.h"
#include "engine/net/Http.h"
#include "framework/AlertViewHelper.h"
#include "framework/BvDebug.h"
#include "game/services/FirebaseHelper.h"
#include "platform/EditedFile.h"

namespace game {
namespace {

using framework::BvDebug;

const engine::Registered<TestPush> registeredTestPush;

constexpr std::string_view kTag = "TestPush";

struct PushSetting {
  std::string address;
  std::string key;

  static auto Fields() { return engine::Fields<&PushSetting::address, &PushSetting::key>(); }

  // Without the file an empty map is read, the fields stay empty and IsComplete says no.
  static PushSetting Read() {
    PushSetting setting;
    const std::string path = engine::Files::Join(engine::Folders::Data(), "push-test.json");
    engine::FromValue(platform::ReadEditedFile(path, engine::Value::Map()), setting);
    return setting;
  }
  bool IsComplete() const { return address.starts_with("https://") && !key.empty(); }
};

void Tell(const std::string& message) {
  framework::AlertViewHelper::Instance().ShowAlertView("Firebase Push Notification", message, "OK");
}

}  // namespace

void TestPush::Arm(std::string title, std::string body) {
  if (!PushSetting::Read().IsComplete()) {
    throw std::runtime_error("push-test.json has no address that begins with https, or no key");
  }
  if (!Instance()) engine::SceneObject::Create("TestPush").Add<TestPush>();
  // There is one slot: arming again before the game is left replaces the earlier message.
  Instance()->notification_ = {std::move(title), std::move(body)};
  Instance()->enableSendFCM = true;
  Tell("The message will start to send when the application runs in the background.");
}

void TestPush::OnPause(bool isPaused) {
  if (!isPaused || !enableSendFCM) return;
  FirebaseHelper& firebase = FirebaseHelper::Instance();
  if (firebase.FirebaseToken().empty()) {
    BvDebug::Log(kTag, "Token not received");
    Tell("The Firebase token doesn't receive. Please try again later.");
  }
  // Cleared before the token is asked for, so another pause in the meantime doesn't send the
  // message twice. The lambda takes a copy of the notification, which a later Arm can't change.
  enableSendFCM = false;
  firebase.FetchFirebaseToken([notification = notification_](const std::string& token) {
    Send({token, notification});
  });
}

void TestPush::Send(const FirebaseMessage& message) {
  // Read anew, as the file may have changed since Arm. Settings that are no longer complete end it
  // without an alert.
  const PushSetting setting = PushSetting::Read();
  if (!setting.IsComplete()) return;
  BvDebug::Log(kTag, "Start to send the push notification...");
  engine::Http::Send({.method = "POST",
                      .address = setting.address,
                      .headers = {{"Authorization", setting.key}, {"Content-Type", "application/json"}},
                      .body = engine::ToJson(message)},
                     [](const engine::Http::Reply& reply) {
                       BvDebug::Log(kTag, "FCM server response: " + reply.body);
                       Tell(reply.IsSuccess()
                                ? "The service has taken the message."
                                : "The message was not sent: " + reply.error + "\n" + reply.body);
                     });
}

}  // namespace game

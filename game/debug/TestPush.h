#pragma once

#include <string>

#include "game/stage/MonoInstance.h"

namespace game {

struct Notification {
  std::string title;
  std::string body;

  static auto Fields() { return engine::Fields<&Notification::title, &Notification::body>(); }
};

// What the push service is told.
struct FirebaseMessage {
  std::string to;  // the device's push token
  Notification notification;

  static auto Fields() { return engine::Fields<&FirebaseMessage::to, &FirebaseMessage::notification>(); }
};

// Lets the push service send a message to this very device, as soon as the game is left. Whoever has the
// service's key can write to all players, so it is in no build: where the service is and its key stand in
// `push-test.json` in the data folder, {"address": "https://...", "key": "key=..."}. Without them nothing is
// sent.
class TestPush : public MonoSingletonPersistent<TestPush> {
 public:
  static auto Fields() { return engine::NoFields<TestPush>(); }

  // The next time that the game is left, and once.
  static void Arm(std::string title, std::string body);

  void OnPause(bool isPaused) override;

 private:
  static void Send(const FirebaseMessage& message);

  bool enableSendFCM = false;
  Notification notification_;
};

}  // namespace game

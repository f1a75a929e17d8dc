#pragma once

#include <string>

#include "game/stage/MonoInstance.h"

namespace game {

// Looks every few seconds whether a server can be reached, and posts OnServerConnectionChangedEvent when that
// changes.
class ServerAvailabilityManager : public MonoInstance<ServerAvailabilityManager> {
 public:
  static engine::FieldList<ServerAvailabilityManager> Fields() { return {}; }

  // In place of the one that was looked at before.
  void CheckServerAvailability(const std::string& serverUrl);
  void StopCheckingServerAvailability();

  void OnDisabled() override { StopCheckingServerAvailability(); }

 private:
  engine::FrameTask Probe();
  void CheckServerConnection();
  void HandleConnectionChange(bool currentStatus);

  std::string url_;
  int start_ = 0;  // grows with each, so that answers to an earlier one count for nothing
  bool isConnected_ = false;
  bool hasNotified_ = false;
  bool isDeadStart_ = false;  // it couldn't be reached the first time
};

}  // namespace game

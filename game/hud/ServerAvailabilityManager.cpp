/*
 * Asks one server at a fixed interval, by a HEAD request, whether it answers, and posts the first
 * result and each later change as an event. CheckServerAvailability starts the Probe task, which
 * waits a full interval before its first request. Starting or stopping raises start_, which makes
 * replies to earlier requests void.
 */
#include "game/hud/ServerAvailabilityManager.h"

#include "engine/net/Http.h"
#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

const engine::Registered<ServerAvailabilityManager> registeredServerAvailabilityManager;

}  // namespace

void ServerAvailabilityManager::CheckServerAvailability(const std::string& serverUrl) {
  StopAllTasks();
  ++start_;
  url_ = serverUrl;
  StartTask(Probe());
}

void ServerAvailabilityManager::StopCheckingServerAvailability() {
  StopAllTasks();
  ++start_;
  hasNotified_ = false;
  isDeadStart_ = false;
}

engine::FrameTask ServerAvailabilityManager::Probe() {
  while (true) {
    co_await engine::Seconds(GameConfigTable::ServerTestInterval());
    CheckServerConnection();
  }
}

void ServerAvailabilityManager::CheckServerConnection() {
  const double timeout = GameConfigTable::ServerTestTimeout() / 1000.0;
  engine::Http::Send({.method = "HEAD", .address = url_, .timeoutSeconds = timeout},
                     [self = engine::Ref(this), start = start_](const engine::Http::Reply& reply) {
                       if (self && self->start_ == start) self->HandleConnectionChange(reply.IsSuccess());
                     });
}

void ServerAvailabilityManager::HandleConnectionChange(bool currentStatus) {
  if (hasNotified_ && currentStatus == isConnected_) return;
  // Once set, the flag goes out with each later event until checking is stopped: a first failure
  // followed by a success posts both IsConnected and IsDeadStart as true.
  if (!hasNotified_ && !currentStatus) isDeadStart_ = true;
  hasNotified_ = true;
  isConnected_ = currentStatus;
  framework::EventCenter::PostEvent(
      OnServerConnectionChangedEvent{.IsConnected = isConnected_, .IsDeadStart = isDeadStart_, .Url = url_});
}

}  // namespace game

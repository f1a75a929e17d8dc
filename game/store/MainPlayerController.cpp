#include "game/store/MainPlayerController.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

const engine::Registered<MainPlayerController> registered;
engine::PerRun<engine::Ref<MainPlayerController>> instance;

}  // namespace

MainPlayerController* MainPlayerController::Instance() {
  return instance->Get();
}

void MainPlayerController::OnCreated() {
  *instance = this;
}

void MainPlayerController::SetPlayerInHandCapacity() {}

}  // namespace game

#include "game/store/MainPlayerController.h"

#include "engine/base/PerRun.h"
#include "engine/walk/Body.h"

namespace game {
namespace {

const engine::Registered<MainPlayerController> registered;
engine::PerRun<engine::Ref<MainPlayerController>> instance;

}  // namespace

MainPlayerController* MainPlayerController::Instance() {
  return instance->Get();
}

bool MainPlayerController::IsPlayer(const engine::Body& visitor) {
  const MainPlayerController* player = Instance();
  return player && &visitor.Owner() == &player->Owner();
}

void MainPlayerController::OnCreated() {
  *instance = this;
}

void MainPlayerController::SetPlayerInHandCapacity() {}

int MainPlayerController::GetInHandItemNum() const {
  return 0;
}

void MainPlayerController::OnEnterResourceProcessor(ResourceProcessor&, int) {}

void MainPlayerController::OnExitResourceProcessor(ResourceProcessor&, int) {}

}  // namespace game

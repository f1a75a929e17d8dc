#include "game/store/MainPlayerController.h"

#include "engine/base/PerRun.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Particles.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/walk/Body.h"
#include "game/store/InHandItemsController.h"
#include "game/store/ResourceProcesserHandler.h"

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

engine::FieldList<MainPlayerController> MainPlayerController::Fields() {
  return {};
}

float MainPlayerController::Speed() const {
  return 100;
}

glm::vec2 MainPlayerController::StickTowards(const glm::vec3&) const {
  return {0, 0};
}

void MainPlayerController::EnableHoverboardAnimation(bool, bool) {}

void MainPlayerController::SetPlayerInHandCapacity() {}

int MainPlayerController::GetInHandItemNum() const {
  return 0;
}

void MainPlayerController::OnEnterResourceProcessor(ResourceProcessor&, int) {}

void MainPlayerController::OnExitResourceProcessor(ResourceProcessor&, int) {}

}  // namespace game

#include "game/store/player/GuideArrow.h"

#include "game/save/PlayerPrefsProperties.h"
#include "game/store/player/MainPlayerController.h"

namespace game {

void GuideArrow::SetTarget(engine::Visual* target) {
  target_ = target;
  if (!target) {
    isArrowTargetVisible = false;
  } else if (!visibilityFrameTask) {
    player_.StartTask(visibilityFrameTask, WatchTarget());
  }
  player_.StartTask(UpdateSoon());
}

engine::FrameTask GuideArrow::UpdateSoon() {
  co_await engine::Frames(5);
  UpdateArrow();
}

// Only what two looks in a row agree on counts, so that the arrow doesn't flicker at the edge of the screen.
engine::FrameTask GuideArrow::WatchTarget() {
  bool wasOnScreen = false;
  while (target_) {
    const bool isOnScreen = target_->IsOnScreen();
    if (isOnScreen == wasOnScreen) isArrowTargetVisible = isOnScreen;
    wasOnScreen = isOnScreen;
    co_await engine::NextFrame();
  }
}

void GuideArrow::FollowPlayer() {
  if (!updateFrameTask) player_.StartTask(updateFrameTask, UpdateWhileHeWalks());
}

engine::FrameTask GuideArrow::UpdateWhileHeWalks() {
  while (player_.IsMoving() || player_.IsAutoPathing()) {
    UpdateArrow();
    co_await engine::NextFrame();
  }
}

void GuideArrow::UpdateArrow() {
  engine::SceneObject* arrow = player_.guideArrow.Get();
  if (!arrow) return;
  const bool isNeeded = target_ && player_.IsVisible() && player_.IsShowArrow &&
                        !player_.IsStandingAtNextUnlockPlot && !player_.IsStandingAtStartMoney &&
                        PlayerPrefsProperties::EnableTutorialArrow();
  if (isNeeded) {
    glm::vec3 way = target_->Owner().Position() - player_.playerModel->Position();
    way.y = 0;
    if (glm::dot(way, way) > 1e-6f) arrow->SetForward(way);
  }
  arrow->SetActive(isNeeded && !isArrowTargetVisible);
}

}  // namespace game

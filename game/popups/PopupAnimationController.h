#pragma once

#include "engine/base/Callback.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Group.h"

namespace game {

// How the panel of a popup comes and goes. Weak devices do without.
class PopupAnimationController : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::Rect> rect;
  glm::vec2 startEndYPos{0, -300};  // where it stands, and where it goes when it leaves
  std::string showAnimName = "PopupShow";

  static auto Fields() {
    return engine::Fields<&PopupAnimationController::animator, &PopupAnimationController::canvasGroup,
                          &PopupAnimationController::rect, &PopupAnimationController::startEndYPos,
                          &PopupAnimationController::showAnimName>();
  }

  void PlayShowAnimation();
  // Another one takes the place of one that still plays, whose callback never comes.
  void PlayHideAnimation(engine::Callback<> callback);

  void OnCreated() override;

 private:
  engine::FrameTask C_HideAnim(engine::Callback<> callback);

  engine::TaskHandle hideAnimFrameTask;
};

}  // namespace game

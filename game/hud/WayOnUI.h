#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/hud/WayOn.h"

namespace game {

// Says where the game goes on when that is on no pad. A tap leads there.
class WayOnUI : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> panel;  // away while there is no such way
  engine::Ref<engine::Image> storePicture;
  engine::Ref<engine::Label> wordsText;
  engine::Ref<engine::Animator> animator;  // with the flag "IsCalling"

  static engine::FieldList<WayOnUI> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&WayOnUI::Follow>(); }

  void Follow();

  void OnEnabled() override;

 private:
  engine::FrameTask Watch();
  void Show();

  WayOn way_;
};

}  // namespace game

#pragma once

#include "engine/scene/FrameTask.h"
#include "game/popups/BasePopup.h"

namespace game {

// What the bot does with popups that have something for him, before he closes them.
struct AutoPlayAnswers {
  static engine::FrameTask Answer(engine::Ref<BasePopup> popup);
};

}  // namespace game

#pragma once

#include <algorithm>

#include "engine/motion/Animator.h"
#include "engine/scene/Time.h"

namespace game {

// Moves on while the game stands still.
class FilmAnimator : public engine::Animator {
 public:
  static auto Fields() { return Animator::Fields() + engine::NoFields<FilmAnimator>(); }

 protected:
  bool Advance(float /*seconds*/, std::vector<const engine::MotionCue*>& due) override {
    return Animator::Advance(std::min(engine::Time::RealDelta(), 0.1f), due);
  }
};

}  // namespace game

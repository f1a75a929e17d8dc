#pragma once

#include "engine/motion/Animator.h"

namespace game {

// The mark on the ground around a station, which grows while the player stands on it. It is white, unless a
// colour scheme has a "mark" for a floor on which white can't be seen.
class AreaShower : public engine::Component {
 public:
  static constexpr bool kIsForEyes = true;

  engine::Ref<engine::Animator> _animator;  // has the states "ScaleUp" and "ScaleDown"

  static auto Fields() { return engine::Fields<&AreaShower::_animator>(); }

  void OnStart() override;
  void PlayAnimation(bool isEnter);
};

}  // namespace game

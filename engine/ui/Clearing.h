#pragma once

#include "engine/ui/RectPart.h"

namespace engine {

// A widget that stays readable: what stands over the world fades before it gets below it.
class Clearing : public RectPart {
 public:
  float Leaves = 0;  // how much of the sign is still seen there

  static auto Fields() { return engine::Fields<&Clearing::Leaves>(); }

  // How much is to be seen of something there, from 0 to 1.
  static float Openness(const Region& onScreen);

  void Enter(RectScope& scope) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Region taken_;  // on the screen, when it was shown last
  float fade_ = 0;
};

}  // namespace engine

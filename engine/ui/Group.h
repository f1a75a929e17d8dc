#pragma once

#include "engine/ui/RectPart.h"

namespace engine {

// Holds for its object and all below it.
class Group : public RectPart {
 public:
  float Alpha = 1;
  // When not, no button below answers, whatever its own flag says.
  bool Interactable = true;
  // When not, touches go to what lies behind. What is only invisible still takes them.
  bool BlocksTouches = true;

  static auto Fields() {
    return engine::Fields<&Group::Alpha, &Group::Interactable, &Group::BlocksTouches>();
  }

  // Whether all groups at and above the object let it answer.
  static bool IsInteractable(const SceneObject& object);

  void Enter(RectScope& scope) override;
};

}  // namespace engine

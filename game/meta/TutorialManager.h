#pragma once

#include "game/shell/MonoInstance.h"
#include "game/terms/TutorialGuideStep.h"

namespace game {

// Shows a new player what to do.
class TutorialManager : public MonoInstance<TutorialManager> {
 public:
  static engine::FieldList<TutorialManager> Fields() { return {}; }

  // The sign of a step, where there is one. Showing it begins the step.
  void VisiblePanel(TutorialGuideStep /*step*/, bool /*isVisible*/) {}
  void ShowGuideArrow() {}
};

}  // namespace game

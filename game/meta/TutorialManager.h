#pragma once

#include "game/shell/MonoInstance.h"

namespace game {

// Leads a new player through his first minutes. There is none once he has learnt it all.
class TutorialManager : public MonoInstance<TutorialManager> {
 public:
  static engine::FieldList<TutorialManager> Fields() { return {}; }

  // Points to where he has to go.
  void ShowGuideArrow() {}
};

}  // namespace game

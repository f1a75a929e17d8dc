#pragma once

#include "engine/ui/Label.h"

namespace game {

// Says how many minutes and seconds are left. Nothing in the game uses it yet.
class CountdownTimerUI : public engine::Component {
 public:
  engine::Ref<engine::Label> _timerText;

  static auto Fields() { return engine::Fields<&CountdownTimerUI::_timerText>(); }

  void UpdateCountDownText(float curTimeSecs, float waitTimeSecs);
};

}  // namespace game

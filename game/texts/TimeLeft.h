#pragma once

#include <string>

#include "engine/base/TimeSpan.h"

namespace game {

// How long something still lasts, in the player's language and in two steps: "2 d 5 h", "5 h 30 min", "8:05".
class TimeLeft {
 public:
  static std::string Text(engine::TimeSpan time);
  // The minutes of the hour and the seconds, as a stopwatch shows them: "04:59".
  static std::string Clock(int seconds);
};

}  // namespace game

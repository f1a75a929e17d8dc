#pragma once

#include <string>

#include "engine/base/TimeSpan.h"
#include "engine/ui/Label.h"

namespace game {

// How long something still lasts, in the player's language and in two steps: "2 d 5 h", "5 h 30 min", "8:05".
class TimeLeft {
 public:
  static std::string Text(engine::TimeSpan time);
  // On a label that follows the player's language; within the text of that key, where there is one.
  static void Put(engine::Label& label, engine::TimeSpan time, const std::string& key = {});
  // The same where days and hours have a text of their own. The last day is told as above.
  static void PutDays(engine::Label& label, engine::TimeSpan time, const std::string& key);
  // The minutes of the hour and the seconds, as a stopwatch shows them: "04:59".
  static std::string Clock(int seconds);
};

}  // namespace game

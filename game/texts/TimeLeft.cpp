/*
 * Tells a time span in its two largest units and hands it to labels through Wording, which can
 * build it again in another language.
 */
#include "game/texts/TimeLeft.h"

#include <algorithm>

#include "game/texts/Wording.h"

namespace game {

std::string TimeLeft::Text(engine::TimeSpan time) {
  // A negative span counts as zero. 93600 seconds make 1560 minutes, 26 hours and 1 day, told as 1
  // and 2.
  const int seconds = static_cast<int>(std::max(0.0, time.TotalSeconds()));
  const int minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
  if (days > 0) return LocalizationHelperBase::FormatText("GachaResetText_3", days, hours % 24);
  if (hours > 0) return LocalizationHelperBase::FormatText("GachaResetText_2", hours, minutes % 60);
  return engine::Format("{0}:{1:00}", minutes, seconds % 60);
}

void TimeLeft::Put(engine::Label& label, engine::TimeSpan time, const std::string& key) {
  Wording::Put(label, [time, key] {
    return key.empty() ? Text(time) : LocalizationHelperBase::FormatText(key, Text(time));
  });
}

void TimeLeft::PutDays(engine::Label& label, engine::TimeSpan time, const std::string& key) {
  time.Days() > 0 ? Wording::Put(label, key, time.Days(), time.Hours()) : Put(label, time);
}

std::string TimeLeft::Clock(int seconds) {
  // Whole hours drop out: 3725 seconds are 62 minutes and 5 seconds, shown as "02:05".
  return engine::Format("{0:00}:{1:00}", seconds / 60 % 60, seconds % 60);
}

}  // namespace game

#pragma once

namespace game {

// A wheel to turn for a reward, some times a day.
class DailySpinPopUp {
 public:
  // Makes the wheel's segments of the rows that are in the configuration now.
  static void PrepareSpinSeedsAndRewardValue();
};

}  // namespace game

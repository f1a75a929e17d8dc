#include "game/ads/SandTimerCalculator.h"

#include <algorithm>

#include "game/ads/SandTimerConfig.h"

namespace game {

using Config = SandTimerConfig;

void SandTimerCalculator::Initialize() {
  intTimeInterval_ = Config::InitialIntTimer();
  intTimeIncrement = Config::IntTime();
}

void SandTimerCalculator::OnInterstitialWatched() {
  if (intTimeIncrement > Config::MinIntTime()) {
    intTimeIncrement = std::max(intTimeIncrement - Config::IntTimeDecrement(), Config::MinIntTime());
  }
  intTimeInterval_ = intTimeIncrement;
}

void SandTimerCalculator::OnRewardedVideoWatched() {
  intTimeInterval_ = std::min(intTimeInterval_ + Config::RvTime(), Config::SandTimerLimit());
  intTimeIncrement = Config::IntTime();
}

bool SandTimerCalculator::CheckIfResetAfterMultiTask(double multiTaskDuration) {
  if (multiTaskDuration < Config::MultiTaskGracePeriod()) return false;
  intTimeInterval_ = intTimeIncrement = Config::IntTime();
  return true;
}

}  // namespace game

#include "game/ads/InterstitialPace.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "framework/BvDebug.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/InterstitialIntervalConfigTable.h"
#include "game/ads/SandTimerCalculator.h"
#include "game/ads/SandTimerConfig.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/Amount.h"

namespace game {
namespace {

double Now() {
  return engine::Clock::RealSeconds();
}

const auto& Levels() {
  return InterstitialIntervalConfigTable::Instance().DataList();
}

bool IsSandTimer() {
  return EnableFeatureTable::EnableSandTimer();
}
bool IsSteady() {
  return EnableFeatureTable::UseReducedIntAdFreq();
}

}  // namespace

void InterstitialPace::Init() {
  if (last_ == std::numeric_limits<double>::max()) last_ = Now();
  if (IsSandTimer()) {
    interval_ = SandTimerConfig::InitialIntTimer();
  } else {
    InitLevel();
    interval_ = LevelInterval();
  }
}

bool InterstitialPace::IsDue() const {
  return last_ + interval_ < Now();
}
int InterstitialPace::RemainTime() const {
  return ToAmount(std::ceil(std::max(0.0, last_ + interval_ - Now())));
}
bool InterstitialPace::IsLowerThanThresholdForMapSwitch() const {
  return Now() >= last_ + AdConfigTable::ChangeMapMinimumInterstitialTime();
}
void InterstitialPace::MakeDue() {
  last_ = Now() - interval_;
}

void InterstitialPace::Pause() {
  isPaused_ = true;
  pauseStart_ = Now();
}

void InterstitialPace::Resume() {
  if (std::exchange(isPaused_, false)) Postpone(Now() - pauseStart_);
}

void InterstitialPace::OnShown() {
  ++shown_;
  if (IsSteady()) {
    Reset(ResetIntIntervalType::Timer);
  } else if (IsSandTimer()) {
    SandTimerCalculator::Instance().OnInterstitialWatched();
    interval_ = SandTimerCalculator::Instance().IntTimeInterval();
  } else {
    UpdateLevel();
    interval_ = LevelInterval();
  }
  last_ = Now();
}

void InterstitialPace::Reset(ResetIntIntervalType type, double away) {
  SandTimerCalculator* sand = IsSandTimer() ? &SandTimerCalculator::Instance() : nullptr;
  switch (type) {
    case ResetIntIntervalType::RV:
      if (sand) {
        sand->OnRewardedVideoWatched();
        last_ += away;
        interval_ = sand->IntTimeInterval();
      } else if (IsSteady()) {
        last_ = Now();
        interval_ = AdConfigTable::ShowRVAddTimerToInt();
      } else {
        last_ += AdConfigTable::ShowRVAddTimerToInt() + away;
      }
      break;
    case ResetIntIntervalType::NewSession:
      last_ = sand && sand->CheckIfResetAfterMultiTask(away) ? Now() : last_ + away;
      if (sand) interval_ = sand->IntTimeInterval();
      break;
    case ResetIntIntervalType::ChangeMap:
    case ResetIntIntervalType::LoadingEnd:
      if (!sand && IsSteady()) {
        ResetForMap();
        break;
      }
      last_ = Now();
      if (sand) break;
      interval_ = type == ResetIntIntervalType::ChangeMap ? ResetLevel() : AdConfigTable::InterstitialTimer();
      break;
    case ResetIntIntervalType::Timer:
      last_ = Now();
      interval_ = sand ? AdConfigTable::InterstitialInterval() : ResetLevel();
      break;
  }
  framework::BvDebug::LogFormat("timeNow:{0} nextAdTime:{1}", Now(), last_ + interval_);
}

void InterstitialPace::ResetForMap() {
  const int least = AdConfigTable::ChangeMapMinimumInterstitialTime();
  if (RemainTime() >= least) return;
  last_ = Now();
  interval_ = least;
}

// ---- levels: a row of the table each, with the number of those shown that it begins at

void InterstitialPace::InitLevel() {
  level_ = 0;
  nextLevelAt_ = Levels().size() < 2 ? kNever : Levels()[1]->StartCount;
}

double InterstitialPace::LevelInterval() const {
  if (IsSteady()) return AdConfigTable::InterstitialTimer();
  return level_ < Levels().size() ? Levels()[level_]->Interval : AdConfigTable::InterstitialInterval();
}

int InterstitialPace::NextLevelFrom(int count, int level) const {
  const auto next = static_cast<size_t>(level) + 1;
  return next < Levels().size() ? count + Levels()[next]->StartCount - Levels()[next - 1]->StartCount
                                : kNever;
}

void InterstitialPace::UpdateLevel() {
  if (level_ >= Levels().size() || shown_ < nextLevelAt_) return;
  ++level_;
  nextLevelAt_ = NextLevelFrom(shown_, static_cast<int>(level_));
}

// In another store he has some peace again.
double InterstitialPace::ResetLevel() {
  const int highest = std::max(0, AdConfigTable::ResetIntervalPkKey());
  if (!IsSteady() && level_ > static_cast<size_t>(highest)) {
    level_ = static_cast<size_t>(highest);
    if (level_ < Levels().size()) nextLevelAt_ = NextLevelFrom(shown_, highest);
  }
  return LevelInterval();
}

}  // namespace game

#pragma once

#include "framework/Singleton.h"

namespace game {

// The time until the next break, like sand that is turned over: each break makes it shorter, each video that
// the player asks for longer.
class SandTimerCalculator : public framework::Singleton<SandTimerCalculator> {
 public:
  int IntTimeInterval() const { return intTimeInterval_; }  // in seconds

  void OnInterstitialWatched();
  void OnRewardedVideoWatched();
  // Begins anew after a long absence, and says so.
  bool CheckIfResetAfterMultiTask(double multiTaskDuration);

 protected:
  void Initialize() override;

 private:
  int intTimeInterval_ = 0;
  int intTimeIncrement = 0;  // what the next interval begins with
};

}  // namespace game

#pragma once

#include <set>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/growth/RunningTimes.h"

namespace game {

// Which shelves of which stores can't be emptied now. It goes on in whatever store the player is, and after a
// restart.
class RvOverstockBoostRemainTimeManager : public framework::Singleton<RvOverstockBoostRemainTimeManager> {
 public:
  RvOverstockBoostRemainTimeManager();

  // In the current store.
  bool IsOverstockBoostActivated(int itemId) const;
  // It is paid. Its time begins when the goods have come, or with the next run.
  void Promise(int itemId);
  void ActivateOverstockBoost(int itemId);

 protected:
  void Initialize() override;

 private:
  engine::FrameTask Count();

  RunningTimes times_;
  std::set<std::string> promised_;
  engine::TaskHandle counting_;
};

}  // namespace game

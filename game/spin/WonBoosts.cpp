/*
 * Keeps a countdown of seconds for each booster type. Activating a type adds to its countdown and
 * starts a task only when none was left; that task switches the buff on, counts down and switches
 * it off again.
 */
#include "game/spin/WonBoosts.h"

#include "framework/GlobalContext.h"
#include "game/growth/UpgradeManager.h"

namespace game {

void WonBoosts::Activate(RvBoosterType type, int seconds) {
  // Read before the seconds are added: a type with time left has its task already, and a second
  // one would use up the same countdown twice as fast.
  const bool isRunning = SecondsLeft(type) > 0;
  secondsLeft_[type] += seconds;
  if (!isRunning && seconds > 0) framework::GlobalContext::Instance()->StartTask(Run(type));
}

int WonBoosts::SecondsLeft(RvBoosterType type) const {
  const auto left = secondsLeft_.find(type);
  return left == secondsLeft_.end() ? 0 : left->second;
}

engine::FrameTask WonBoosts::Run(RvBoosterType type) {
  UpgradeManager::Instance().SetRvBuff(type, true);
  for (; secondsLeft_[type] > 0; --secondsLeft_[type]) co_await engine::Seconds(1);
  UpgradeManager::Instance().SetRvBuff(type, false);
}

}  // namespace game

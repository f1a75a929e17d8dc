/*
 * Keeps two times: due_, which each Restart sets anew, and latest_, which the first change sets
 * and due_ can't pass. One task waits for due_ and tells whenDue_, whose owner then calls Finish
 * to save.
 */
#include "game/save/DelayedSave.h"

#include <algorithm>

#include "framework/GlobalContext.h"

namespace game {

void DelayedSave::Restart(float delay) {
  constexpr double kRounding = 1e-6;  // sixty sixtieths are a second
  const double now = engine::Time::Now() - kRounding;
  if (!std::exchange(isWaiting_, true)) latest_ = now + std::max(delay, kLongestDelay);
  // With a delay of 1, changes at 0, 0.9, 1.8 and 2.7 give 1, 1.9, 2.8 and then 3, not 3.7.
  due_ = std::min(now + delay, latest_);
  if (waiting_) return;
  if (auto* root = framework::GlobalContext::Instance()) root->StartTask(waiting_, WaitUntilDue());
  if (!waiting_) whenDue_();
}

void DelayedSave::Finish() {
  if (!std::exchange(isWaiting_, false)) return;
  engine::Component::StopTask(waiting_);
  save_();
}

void DelayedSave::Stop() {
  engine::Component::StopTask(waiting_);
  save_ = whenDue_ = {};
}

engine::FrameTask DelayedSave::WaitUntilDue() {
  do {
    co_await engine::NextFrame();
  } while (engine::Time::Now() < due_);
  waiting_ = {};  // whoever hears of the save may change something again
  whenDue_();
}

}  // namespace game

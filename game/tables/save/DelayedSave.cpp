#include "game/tables/save/DelayedSave.h"

#include "framework/GlobalContext.h"

namespace game {

void DelayedSave::Restart(float delay) {
  constexpr double kRounding = 1e-6;  // sixty sixtieths are a second
  due_ = engine::Time::Now() + delay - kRounding;
  if (waiting_) return;
  if (auto* root = framework::GlobalContext::Instance()) root->StartTask(waiting_, WaitAndSave());
  if (!waiting_) save_();
}

void DelayedSave::Finish() {
  if (!waiting_) return;
  engine::Component::StopTask(waiting_);
  save_();
}

void DelayedSave::Stop() {
  engine::Component::StopTask(waiting_);
  save_ = {};
}

engine::FrameTask DelayedSave::WaitAndSave() {
  do {
    co_await engine::NextFrame();
  } while (engine::Time::Now() < due_);
  waiting_ = {};  // whoever hears of the save may change something again
  save_();
}

}  // namespace game

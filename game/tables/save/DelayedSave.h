#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/FrameTask.h"

namespace game {

// Saves once for many changes: as soon as there has been none for a while, in game time.
class DelayedSave {
 public:
  static constexpr float kDelay = 1;

  explicit DelayedSave(engine::Callback<> save) : save_(std::move(save)) {}

  // Begins the wait, or begins it anew. Saves at once when there is no root object that could wait.
  void Restart(float delay = kDelay);
  // Saves now, if it still waits.
  void Finish();
  // From here on nothing is saved any more.
  void Stop();

 private:
  engine::FrameTask WaitAndSave();

  engine::Callback<> save_;
  engine::TaskHandle waiting_;
  double due_ = 0;
};

}  // namespace game

#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/FrameTask.h"

namespace game {

// Saves once for many changes: as soon as there has been none for a while, in game time, but never much later
// than the first of them.
class DelayedSave {
 public:
  static constexpr float kDelay = 1;
  static constexpr float kLongestDelay = 3;

  // When the time has come, `due` is told, and calls Finish: it may have more to save.
  DelayedSave(engine::Callback<> save, engine::Callback<> due)
      : save_(std::move(save)), whenDue_(std::move(due)) {}

  // Begins the wait, or begins it anew. It is over at once when there is no root object that could wait.
  void Restart(float delay = kDelay);
  // Saves now, if it still waits.
  void Finish();
  // From here on nothing is saved any more.
  void Stop();

 private:
  engine::FrameTask WaitUntilDue();

  engine::Callback<> save_;
  engine::Callback<> whenDue_;
  bool isWaiting_ = false;
  double latest_ = 0;
  double due_ = 0;
  engine::TaskHandle waiting_;
};

}  // namespace game

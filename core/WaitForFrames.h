#pragma once

#include "engine/scene/FrameTask.h"

namespace core {

// So many frames, as often as one likes: afterwards it is as new.
//
//   const auto pause = std::make_shared<WaitForFrames>(3);
//   for (;;) {
//     Blink();
//     co_await pause;
//   }
class WaitForFrames : public engine::IRoutine {
 public:
  explicit WaitForFrames(int nFrames) : start_(nFrames), remaining_(nFrames) {}

  bool Step() override {
    if (remaining_-- > 0) return true;
    Reset();
    return false;
  }
  void Reset() { remaining_ = start_; }

 private:
  int start_;
  int remaining_;
};

}  // namespace core

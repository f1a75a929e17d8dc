#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/FrameTask.h"

namespace game {

// What both copies of the save have in common when they are made.
class CloudUpload {
 public:
  static constexpr float DEFAULT_UPLOAD_DELAY_TIME = 3;

  // Whether the player wants copies.
  static bool IsWanted();
  // Whether there is anything worth a copy, and a way for it. Never while another save may still take the
  // place of this one.
  static bool IsDue(bool isChecking);
  // Nobody has got anywhere yet.
  static bool isEmptyData();

  // Instead of one that still waits. At once without a delay.
  void Start(float delayTime, const engine::Callback<>& upload);

 private:
  engine::TaskHandle bvUploadDelayFrameTask_;
};

}  // namespace game

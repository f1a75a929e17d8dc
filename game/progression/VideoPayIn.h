#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace game {

class UnlockPlot;

// Pays for a node by videos, one after another, as long as the player stands on its pad. A ticket stands for
// a video, and gems do where he gets none.
class VideoPayIn : public engine::Object {
 public:
  explicit VideoPayIn(UnlockPlot& plot) : plot(plot) {}

  // The player has at least that long to think about it.
  void Start(float leastSeconds = 0);
  void End();
  void Abort() { engine::Component::StopTask(rvCountDownFrameTask); }
  bool IsRunning() const { return static_cast<bool>(rvCountDownFrameTask); }

  // On a weak device, or as the player wishes it.
  static bool IsForGems();
  // There is a video to be had, or what stands for it.
  bool CanPay() const;

  int rvCount = 0;   // watched so far
  int gemPrice = 0;  // that stands on the pad

 private:
  engine::FrameTask CountDown(float leastSeconds);
  void PayWithGems();
  void OnResult(const std::string& key, bool isWatched);

  UnlockPlot& plot;
  engine::TaskHandle rvCountDownFrameTask;
};

}  // namespace game

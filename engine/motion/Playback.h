#pragma once

#include <span>
#include <vector>

#include "engine/motion/Motion.h"

namespace engine {

// A clip that plays, and those before it that it still fades away.
class Playback {
 public:
  // Without a clip it fades to whatever lies below.
  void Play(const MotionClip* clip, float fade);
  void Clear() { runs_.clear(); }

  // Adds the cues that the latest clip passes.
  void Advance(float seconds, float speed, std::vector<const MotionCue*>& passed);
  // Puts the clips over the values that are there.
  void MixInto(std::vector<float>& values);

  // The latest clip is through, or through a round if it loops, since the last Advance.
  bool HasEnded() const { return hasEnded_; }
  // Nothing changes any more until another clip plays.
  bool IsStill() const;
  bool IsForEyesOnly() const;
  // The latest clip goes round and round and calls nothing, or there is none: only a fade may still end.
  bool IsSteady() const;

 private:
  struct Run {
    const MotionClip* clip;
    float time = 0;
    float cuesUntil = -1;  // those up to that time are done; one at the very start is not
    float shown = 0;       // 0 to 1 over the fade
    float fade = 0;
  };

  static void PassCues(const Run& run, std::vector<const MotionCue*>& passed);

  std::vector<Run> runs_;  // the latest at the end
  std::vector<float> below_;
  bool hasEnded_ = false;
};

}  // namespace engine

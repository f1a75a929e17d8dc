#pragma once

#include <vector>

#include "engine/motion/Motion.h"
#include "engine/motion/MotionBinding.h"
#include "engine/scene/Component.h"

namespace engine {

// A component that poses its object in the animation part of every frame, by a motion file.
class MotionPlayer : public Component {
 public:
  static auto Fields() { return engine::Fields<&MotionPlayer::Motion, &MotionPlayer::Speed>(); }

  MotionFile Motion;
  float Speed = 1;

  // Seconds; 0 when there is no such clip. Without a name it is the first one.
  float LengthOf(std::string_view clip = {}) const;

  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  // To its beginning, for an object that was switched off and comes back.
  virtual void Reset() = 0;
  // Adds the cues that are due. False when nothing will move any more until somebody calls Wake.
  virtual bool Advance(float seconds, std::vector<const MotionCue*>& due) = 0;
  virtual void Mix(std::vector<float>& values) = 0;
  // What plays moves nothing but parts of a model.
  virtual bool IsForEyesOnly() const = 0;
  // And nothing else will happen until somebody calls Wake.
  virtual bool IsSteady() const = 0;
  void Wake() {
    isAwake_ = true;
    isSteady_ = false;
    unseen_ = 0;
  }

 private:
  friend class MotionStage;

  void Step(float seconds);
  void Carry(const MotionCue& cue);

  MotionBinding binding_;
  bool isAwake_ = true;
  bool isForEyesOnly_ = false;
  bool isSteady_ = false;
  float unseen_ = 0;  // seconds that nobody has watched
};

}  // namespace engine

#pragma once

#include <vector>

#include "engine/motion/Motion.h"
#include "engine/motion/MotionBinding.h"
#include "engine/scene/Component.h"

namespace engine {

// A component that poses its object in the animation part of every frame, by a motion file.
class MotionPlayer : public Component {
 public:
  static constexpr bool kIsForEyes = true;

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
  // It goes on in the same way until somebody calls Wake.
  virtual bool IsSteady() const = 0;
  void Wake();

 private:
  friend class MotionStage;

  void Step(float seconds);
  // For a look at what nobody has watched.
  void CatchUp();
  void Pose();
  void Carry(const MotionCue& cue);
  // Until somebody wakes it or looks.
  bool IsResting() const;

  uint64_t turn_ = 0;  // in the order in which players began to run
  MotionBinding binding_;
  bool isAwake_ = true;
  bool isForEyesOnly_ = true;
  bool isSteady_ = false;
  double advancedAt_ = 0;
};

}  // namespace engine

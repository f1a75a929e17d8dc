#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/MotionPlayer.h"
#include "engine/motion/Playback.h"

namespace engine {

// Plays the states of a motion file, and moves between them as its parameters say. A parameter that the file
// doesn't have is ignored. States and parameters go back to their beginnings with the object's activity.
class Animator : public MotionPlayer {
 public:
  static auto Fields() { return MotionPlayer::Fields() + NoFields<Animator>(); }

  void SetBool(std::string_view name, bool value) { Set(name, value); }
  void SetInt(std::string_view name, int value) { Set(name, static_cast<float>(value)); }
  void SetFloat(std::string_view name, float value) { Set(name, value); }
  // Stays set until a transition that waits for it is taken.
  void SetTrigger(std::string_view name) { Set(name, 1); }
  void ResetTrigger(std::string_view name) { Set(name, 0); }
  bool GetBool(std::string_view name) const { return Get(name) != 0; }
  int GetInt(std::string_view name) const { return static_cast<int>(Get(name)); }
  float GetFloat(std::string_view name) const { return Get(name); }

  // That state from its start, also when it is the current one. False when no layer has it.
  bool Play(std::string_view state, float fade = 0);
  // The state that the first layer is in or fades to; empty without a motion.
  std::string_view CurrentState(size_t layer = 0) const;

 protected:
  void Reset() override;
  bool Advance(float seconds, std::vector<const MotionCue*>& due) override;
  void Mix(std::vector<float>& values) override;
  bool IsForEyesOnly() const override;
  bool IsSteady() const override;

 private:
  struct Layer {
    int state = 0;
    Playback playback;
  };

  void Set(std::string_view name, float value);
  float Get(std::string_view name) const;
  // As the file says it begins; false as long as there is none.
  bool Begin();
  void Enter(size_t layer, int state, float fade);
  bool TakeTransition(size_t layer);
  bool IsDue(const MotionTransition& transition, const Layer& layer) const;

  std::vector<float> parameters_;  // these two are empty until they are needed
  std::vector<Layer> layers_;
  bool hasNews_ = true;  // a parameter or a state has changed since it last looked for transitions
};

}  // namespace engine

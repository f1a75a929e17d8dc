/*
 * Runs one state machine per layer of a motion, with one playback each and parameters shared by
 * them all. Setting a parameter or entering a state raises hasNews_; Advance moves the playbacks
 * on and looks for transitions only after such news or at the end of a clip. Begin fills the
 * parameters and layers on first use, so whatever changes them calls it first. Mix then lays the
 * layers over each other in the order of the file.
 */
#include "engine/motion/Animator.h"

namespace engine {
namespace {

const Registered<Animator> registeredAnimator;

}  // namespace

bool Animator::Begin() {
  if (!Motion) return false;
  if (!layers_.empty()) return true;
  for (const MotionParameter& parameter : Motion->parameters) parameters_.push_back(parameter.start);
  layers_.resize(Motion->layers.size());
  for (size_t i = 0; i < layers_.size(); ++i) Enter(i, 0, 0);
  return true;
}

// Empty layers are what Begin takes for not having begun, so the next use starts from the first
// states and the starting values again.
void Animator::Reset() {
  parameters_.clear();
  layers_.clear();
}

// Begins first, or the starting values would later be added behind this one. A value that is
// already there is no news: setting a trigger twice before it is taken counts once.
void Animator::Set(std::string_view name, float value) {
  const int parameter = Begin() ? Motion->FindParameter(name) : -1;
  if (parameter < 0 || parameters_[parameter] == value) return;
  parameters_[parameter] = value;
  hasNews_ = true;
  Wake();
}

float Animator::Get(std::string_view name) const {
  const int parameter = Motion ? Motion->FindParameter(name) : -1;
  if (parameter < 0) return 0;
  return parameters_.empty() ? Motion->parameters[parameter].start : parameters_[parameter];
}

// Only the first layer that has the state enters it, even if later ones have a state of the same
// name.
bool Animator::Play(std::string_view state, float fade) {
  if (!Begin()) return false;
  for (size_t i = 0; i < layers_.size(); ++i) {
    const int found = Motion->layers[i].FindState(state);
    if (found < 0) continue;
    Enter(i, found, fade);
    Wake();
    return true;
  }
  return false;
}

std::string_view Animator::CurrentState(size_t layer) const {
  if (!Motion || layer >= Motion->layers.size()) return {};
  return Motion->layers[layer].states[layers_.empty() ? 0 : layers_[layer].state].name;
}

void Animator::Enter(size_t layer, int state, float fade) {
  hasNews_ = true;
  layers_[layer].state = state;
  layers_[layer].playback.Play(Motion->layers[layer].states[state].clip, fade);
}

bool Animator::Advance(float seconds, std::vector<const MotionCue*>& due) {
  if (!Begin()) return false;
  bool isMoving = false;
  // Taken before the loop, so that what Enter raises within it survives: layers further on ask in
  // this same pass, and those already passed ask in the next Advance.
  const bool hadNews = std::exchange(hasNews_, false);
  for (size_t i = 0; i < layers_.size(); ++i) {
    Playback& playback = layers_[i].playback;
    playback.Advance(seconds, std::max(Speed, 0.0f), due);
    const bool isTimeToAsk = hadNews || hasNews_ || playback.HasEnded();
    // |= always evaluates its right side, where || would skip the transitions of later layers once
    // something is moving.
    isMoving |= (isTimeToAsk && TakeTransition(i)) || !playback.IsStill();
  }
  return isMoving;
}

bool Animator::TakeTransition(size_t index) {
  Layer& layer = layers_[index];
  const MotionLayer& described = Motion->layers[index];
  // The state's own transitions come before those out of any state, and the first that is due
  // wins.
  for (const auto* transitions : {&described.states[layer.state].transitions, &described.transitions}) {
    for (const MotionTransition& transition : *transitions) {
      if (!IsDue(transition, layer)) continue;
      for (const MotionCondition& condition : transition.conditions) {
        if (Motion->parameters[condition.parameter].sort == MotionParameter::Sort::Trigger) {
          // Used up by the first layer that takes it: later layers in this pass already see 0.
          parameters_[condition.parameter] = 0;
        }
      }
      Enter(index, transition.state, transition.fade);
      return true;
    }
  }
  return false;
}

// All conditions must hold. With "to Broken when Force>3" and Force staying at 4, Broken is
// entered once and not again in every frame; a trigger or the end of the clip may restart the
// current state.
bool Animator::IsDue(const MotionTransition& transition, const Layer& layer) const {
  if (transition.isAfterEnd && !layer.playback.HasEnded()) return false;
  bool isTriggered = transition.isAfterEnd;
  for (const MotionCondition& condition : transition.conditions) {
    if (!condition.IsMet(parameters_[condition.parameter])) return false;
    isTriggered |= Motion->parameters[condition.parameter].sort == MotionParameter::Sort::Trigger;
  }
  // What merely holds on must not begin its own state over and over.
  return isTriggered || transition.state != layer.state;
}

void Animator::Mix(std::vector<float>& values) {
  for (Layer& layer : layers_) layer.playback.MixInto(values);
}

bool Animator::IsForEyesOnly() const {
  return std::ranges::all_of(layers_, [](const Layer& layer) { return layer.playback.IsForEyesOnly(); });
}

// A transition that waits for the end of a clip can change the state by time alone, without news,
// so having one among those open to the current state rules out steadiness.
bool Animator::IsSteady() const {
  if (hasNews_) return false;
  for (size_t i = 0; i < layers_.size(); ++i) {
    const MotionLayer& described = Motion->layers[i];
    const auto& ways = described.states[layers_[i].state].transitions;
    const bool isLeft = std::ranges::any_of(ways, &MotionTransition::isAfterEnd) ||
                        std::ranges::any_of(described.transitions, &MotionTransition::isAfterEnd);
    if (isLeft || !layers_[i].playback.IsSteady()) return false;
  }
  return true;
}

}  // namespace engine

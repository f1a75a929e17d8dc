#include "engine/motion/MotionPlayer.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"

namespace engine {

// Steps all players. What their clips call comes after that, when everybody stands right and the handlers may
// do as they like.
class MotionStage {
 public:
  MotionStage() { Frame::On(FramePart::Animation) += Callback<>::To<&MotionStage::Run>(); }

  static PerRun<MotionStage> current;

  std::vector<MotionPlayer*> players;
  std::vector<float> values;
  std::vector<const MotionCue*> due;

  void AddCues(MotionPlayer& player) {
    for (const MotionCue* cue : due) calls_.push_back({&player, player.Motion, cue});
    due.clear();
  }

 private:
  struct Call {
    Ref<MotionPlayer> player;
    MotionFile motion;  // holds the cue
    const MotionCue* cue;
  };

  static void Run() {
    MotionStage& stage = *current;
    for (MotionPlayer* player : stage.players) player->Step(Time::Delta());
    for (const Call& call : std::exchange(stage.calls_, {})) {
      if (call.player && call.player->IsRunning()) call.player->Carry(*call.cue);
    }
  }

  std::vector<Call> calls_;
};

PerRun<MotionStage> MotionStage::current;

float MotionPlayer::LengthOf(std::string_view name) const {
  if (!Motion || Motion->clips.empty()) return 0;
  const MotionClip* clip = name.empty() ? Motion->clips.front().get() : Motion->FindClip(name);
  return clip ? clip->length : 0;
}

void MotionPlayer::OnEnabled() {
  MotionStage::current->players.push_back(this);
  Wake();
}

// Disabled alone it leaves things as they are and goes on later; with its object it begins anew.
void MotionPlayer::OnDisabled() {
  std::erase(MotionStage::current->players, this);
  if (Owner().IsActive()) return;
  if (binding_.IsBound()) binding_.Release();
  Reset();
}

void MotionPlayer::Step(float seconds) {
  if (!isAwake_ || !Motion) return;
  unseen_ += seconds;
  const bool isForEyes = Frame::IsForEyes(binding_.IsInSight());
  if (isSteady_ && !isForEyes) return;
  MotionStage& stage = *MotionStage::current;
  isAwake_ = Advance(std::exchange(unseen_, 0.0f), stage.due);
  isSteady_ = IsSteady();
  stage.AddCues(*this);
  if (!binding_.IsBound()) binding_.Bind(*Motion, Owner());
  // What moved more than that is put in its place once more.
  const bool wasForEyesOnly = std::exchange(isForEyesOnly_, IsForEyesOnly());
  if (isAwake_ && wasForEyesOnly && isForEyesOnly_ && !isForEyes) return;
  stage.values = binding_.Rest();
  Mix(stage.values);
  binding_.Write(stage.values);
}

void MotionPlayer::Carry(const MotionCue& cue) {
  if (cue.deed != MotionCue::Deed::Call) {
    SceneObject* object = cue.name == "self" ? &Owner() : Owner().FindChild(cue.name);
    if (object) {
      object->SetActive(cue.deed == MotionCue::Deed::Show);
    } else {
      Log::Error(Motion->file + ": there is no object \"" + cue.name + "\" below " + Owner().Path(), this);
    }
    return;
  }
  bool isHeard = false;
  for (const Ref<Component> component :
       std::vector<Ref<Component>>(Owner().Components().begin(), Owner().Components().end())) {
    try {
      if (component) isHeard |= component->Call(cue.name, cue.argument);
    } catch (const std::exception& failure) {
      isHeard = true;
      Log::Exception(failure, this);
    }
  }
  if (!isHeard)
    Log::Error(Motion->file + ": nothing on " + Owner().Path() + " has a handler " + cue.name, this);
}

}  // namespace engine

/*
 * Moves the enabled motion players frame by frame and writes the poses their clips mix. The shared
 * stage keeps two maps of them: those that are enabled, and those that still need stepping, which
 * a player leaves when it rests and enters again through Wake. A step advances the clips, queues
 * the cues that are due, binds the motion if that is still to be done, and poses when it matters.
 * Queued cues are carried out after the stepping. A glimpse gives steady players the time they
 * skipped and poses whoever is bound.
 */
#include "engine/motion/MotionPlayer.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"

namespace engine {

// Steps all players that move. What their clips call comes after that, when everybody stands right and the
// handlers may do as they like.
class MotionStage {
 public:
  MotionStage() {
    Frame::On(FramePart::Animation) += Callback<>::To<&MotionStage::Run>();
    Frame::On(FramePart::Glimpse) += Callback<>::To<&MotionStage::CatchUp>();
  }

  static PerRun<MotionStage> current;

  // Turns only grow, so walking the map visits players in the order in which they were enabled.
  std::map<uint64_t, MotionPlayer*> players;  // by their turns
  std::map<uint64_t, MotionPlayer*> moving;
  uint64_t lastTurn = 0;
  std::vector<float> values;
  std::vector<const MotionCue*> due;

  void AddCues(MotionPlayer& player) {
    // The motion goes along because the cue lies inside it, and a handler called earlier may give
    // the player another one.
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
    // Steady players rested only because nobody looked, so the first watched frame after unseen
    // ones puts everybody back.
    if (std::exchange(stage.wasUnseen_, Frame::IsUnseen()) && !Frame::IsUnseen())
      stage.moving = stage.players;
    for (const auto& [turn, player] : stage.moving) player->Step(Time::Delta());
    std::erase_if(stage.moving, [](const auto& entry) { return entry.second->IsResting(); });
    // The list is taken out first, so that cues queued meanwhile can't disturb the walk. A player
    // that an earlier handler destroyed or stopped is passed over.
    for (const Call& call : std::exchange(stage.calls_, {})) {
      if (call.player && call.player->IsRunning()) call.player->Carry(*call.cue);
    }
  }

  static void CatchUp() {
    for (const auto& [turn, player] : current->players) player->CatchUp();
  }

  std::vector<Call> calls_;
  bool wasUnseen_ = false;
};

PerRun<MotionStage> MotionStage::current;

float MotionPlayer::LengthOf(std::string_view name) const {
  if (!Motion || Motion->clips.empty()) return 0;
  const MotionClip* clip = name.empty() ? Motion->clips.front().get() : Motion->FindClip(name);
  return clip ? clip->length : 0;
}

void MotionPlayer::OnEnabled() {
  MotionStage& stage = *MotionStage::current;
  turn_ = ++stage.lastTurn;
  stage.players.emplace(turn_, this);
  Wake();
}

// Disabled alone it leaves things as they are and goes on later; with its object it begins anew.
void MotionPlayer::OnDisabled() {
  MotionStage::current->players.erase(turn_);
  MotionStage::current->moving.erase(turn_);
  if (Owner().IsActive()) return;
  if (binding_.IsBound()) binding_.Release();
  Reset();
}

void MotionPlayer::Wake() {
  isAwake_ = true;
  isSteady_ = false;
  if (IsRunning()) MotionStage::current->moving.emplace(turn_, this);
}

// Without a motion it doesn't rest: Motion is a plain field that may be set without a Wake, and
// only a player that is still stepped notices.
bool MotionPlayer::IsResting() const {
  return Motion && (!isAwake_ || (isSteady_ && Frame::IsUnseen()));
}

void MotionPlayer::Step(float seconds) {
  if (!isAwake_ || !Motion) return;
  const bool isForEyes = !Frame::IsUnseen() && Frame::IsForEyes(binding_.IsInSight());
  // advancedAt_ stays as it is here, so the skipped time adds up. Last advanced at 2 and seen
  // again at 5, the player advances by 3 seconds at once.
  if (isSteady_ && !isForEyes) return;
  MotionStage& stage = *MotionStage::current;
  const double last = std::exchange(advancedAt_, Time::Now());
  isAwake_ = Advance(isSteady_ ? static_cast<float>(Time::Now() - last) : seconds, stage.due);
  stage.AddCues(*this);
  if (!binding_.IsBound()) binding_.Bind(*Motion, Owner());
  // What moved more than that is put in its place once more.
  const bool wasForEyesOnly = std::exchange(isForEyesOnly_, binding_.IsForEyesOnly() || IsForEyesOnly());
  isSteady_ = isForEyesOnly_ && IsSteady();
  // The pose is left out only while nothing but eyes would miss it, before and now. The step after
  // which it sleeps is posed in any case, as no later one would do it.
  if (!isAwake_ || !wasForEyesOnly || !isForEyesOnly_ || isForEyes) Pose();
}

void MotionPlayer::CatchUp() {
  if (!Motion || !binding_.IsBound()) return;
  if (isSteady_) {
    const double last = std::exchange(advancedAt_, Time::Now());
    Advance(static_cast<float>(Time::Now() - last), MotionStage::current->due);
  }
  Pose();
}

void MotionPlayer::Pose() {
  std::vector<float>& values = MotionStage::current->values;
  values = binding_.Rest();
  Mix(values);
  binding_.Write(values);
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
  // Walks a copy, since a handler may add or remove components; a reference that has become empty
  // is skipped.
  for (const Ref<Component> component :
       std::vector<Ref<Component>>(Owner().Components().begin(), Owner().Components().end())) {
    try {
      if (component) isHeard |= component->Call(cue.name, cue.argument);
    } catch (const std::exception& failure) {
      // A handler that threw was found all the same, so it isn't reported as missing too.
      isHeard = true;
      Log::Exception(failure, this);
    }
  }
  if (!isHeard)
    Log::Error(Motion->file + ": nothing on " + Owner().Path() + " has a handler " + cue.name, this);
}

}  // namespace engine

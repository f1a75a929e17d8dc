/*
 * Keeps a stack of runs, the newest last, and blends them into one set of values. Play pushes a
 * run, Advance moves times and fades and erases what a fully shown run covers, and MixInto shares
 * the values out from the newest run down. The oldest run is always fully shown, since a run that
 * enters an empty stack starts at 1, so the shares add up to one.
 */
#include "engine/motion/Playback.h"

#include "engine/base/PerRun.h"

namespace engine {
namespace {

PerRun<float> lastPart;

// Parts of a whole that lie far apart whenever one stops asking, and the same in every run.
float NextPart() {
  constexpr float kGoldenSection = 0.618034f;
  *lastPart += kGoldenSection;
  return *lastPart -= std::floor(*lastPart);
}

}  // namespace

void Playback::Play(const MotionClip* clip, float fade) {
  Run run{.clip = clip, .shown = fade > 0 && !runs_.empty() ? 0.0f : 1.0f, .fade = fade};
  const MotionClip* last = runs_.empty() ? nullptr : runs_.back().clip;
  if (clip && last && clip->isStride && last->isStride) {
    // The new stride goes on at the same part of its round: 0.3 s into 1.2 s is a quarter, so a
    // clip of 0.8 s starts at 0.2 s, with the cues up to there counted as done.
    run.time = run.cuesUntil = runs_.back().time / last->length * clip->length;
  }
  if (clip && clip->beginsAnywhere) run.time = run.cuesUntil = NextPart() * clip->length;
  if (run.shown == 1) runs_.clear();
  runs_.push_back(run);
  hasEnded_ = false;
}

void Playback::Advance(float seconds, float speed, std::vector<const MotionCue*>& passed) {
  hasEnded_ = false;
  for (size_t i = 0; i < runs_.size(); ++i) {
    Run& run = runs_[i];
    if (run.shown < 1) run.shown = std::min(run.shown + seconds / run.fade, 1.0f);
    const bool isLatest = i + 1 == runs_.size();
    if (!run.clip) {
      hasEnded_ |= isLatest;
      continue;
    }
    const float length = run.clip->length;
    run.time += seconds * speed;
    if (isLatest) {
      // Cues and the end are judged before the time wraps below; afterwards a round's last cues
      // would be missed.
      PassCues(run, passed);
      hasEnded_ = run.time >= length;
    }
    run.time = run.clip->loops ? std::fmod(run.time, length) : std::min(run.time, length);
    run.cuesUntil = run.time;
  }
  const auto covering = std::ranges::find(runs_.rbegin(), runs_.rend(), 1.0f, &Run::shown);
  if (covering != runs_.rend()) runs_.erase(runs_.begin(), std::prev(covering.base()));
}

void Playback::PassCues(const Run& run, std::vector<const MotionCue*>& passed) {
  const MotionClip& clip = *run.clip;
  if (clip.cues.empty()) return;
  // With a length of 1, a step from 0.9 to 2.1 passes a cue at 0 twice, as 1.0 and as 2.0.
  for (float round = 0; round <= run.time; round += clip.length) {
    for (const MotionCue& cue : clip.cues) {
      const float time = cue.time + round;
      if (time > run.cuesUntil && time <= run.time) passed.push_back(&cue);
    }
    if (!clip.loops) return;
  }
}

void Playback::MixInto(std::vector<float>& values) {
  if (runs_.size() == 1) {
    if (!runs_.front().clip) return;
    for (const auto& [value, curve] : runs_.front().clip->tracks) {
      values[value] = curve.At(runs_.front().time);
    }
    return;
  }
  below_ = values;
  float rest = 1;
  for (size_t i = runs_.size(); i-- > 0;) {
    const Run& run = runs_[i];
    // The fade is eased: shown 0.25 gives 0.0625 * 2.5 = 0.156, which leaves 0.844 for the older
    // runs.
    const float share = rest * run.shown * run.shown * (3 - 2 * run.shown);
    rest -= share;
    // A run without a clip still uses up its share, so that part of the value below stays.
    if (!run.clip) continue;
    for (const auto& [value, curve] : run.clip->tracks) {
      values[value] += share * (curve.At(run.time) - below_[value]);
    }
  }
}

bool Playback::IsForEyesOnly() const {
  return std::ranges::all_of(runs_, [](const Run& run) { return !run.clip || run.clip->isForEyesOnly; });
}

bool Playback::IsSteady() const {
  const MotionClip* clip = runs_.empty() ? nullptr : runs_.back().clip;
  return !clip || (clip->loops && clip->cues.empty());
}

bool Playback::IsStill() const {
  if (runs_.empty()) return true;
  const Run& run = runs_.back();
  return runs_.size() == 1 && (!run.clip || (!run.clip->loops && run.time >= run.clip->length));
}

}  // namespace engine

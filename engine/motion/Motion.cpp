/*
 * Loads motion files by name, keeps them for sharing, and answers lookups in them. Get returns the
 * motion it has or passes the file's text to Parse, where a MotionReader fills in a new one.
 * Targets lie one after another in a single row of values, and CountValues and TargetOf rely on
 * that order. Searches by name are linear and give -1 or null when nothing fits.
 */
#include "engine/motion/Motion.h"

#include "engine/base/PerRun.h"
#include "engine/motion/MotionReader.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

PerRun<std::unordered_map<std::string, std::shared_ptr<const Motion>>> known;

std::string FileOf(const std::string& name) {
  return "motions/" + name + ".motion";
}

}  // namespace

bool MotionTarget::IsSame(const MotionTarget& other) const {
  return form == other.form && name == other.name && component == other.component && field == other.field &&
         element == other.element;
}

// Keeps at most one track per value; the new one goes to the end.
void MotionClip::SetTrack(int value, const Curve& curve) {
  std::erase_if(tracks, [=](const Track& track) { return track.value == value; });
  tracks.push_back({value, curve});
}

bool MotionCondition::IsMet(float current) const {
  switch (sign) {
    // Exact comparison suits whole numbers, which a float holds exactly up to 2^24, such as an Int
    // of 7.
    case Sign::Equal: return current == value;
    case Sign::Unequal: return current != value;
    case Sign::Less: return current < value;
    case Sign::Greater: return current > value;
  }
  return false;
}

int MotionLayer::FindState(std::string_view stateName) const {
  const auto found = std::ranges::find(states, stateName, &MotionState::name);
  return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}

std::shared_ptr<const Motion> Motion::Get(const std::string& name) {
  const auto found = known->find(name);
  if (found != known->end()) return found->second;
  const std::string file = FileOf(name);
  const auto motion = Parse(Content::Read(file), file);
  // Reached only when Parse didn't throw, so a broken file is never kept and the next Get reads it
  // again.
  known->emplace(name, motion);
  return motion;
}

std::shared_ptr<const Motion> Motion::Parse(std::string_view text, const std::string& file) {
  auto motion = std::make_shared<Motion>();
  motion->file = file;
  MotionReader(*motion, file).Read(ParseOutline(text, file));
  return motion;
}

const MotionClip* Motion::FindClip(std::string_view name) const {
  const auto found = std::ranges::find(clips, name, [](const auto& clip) { return clip->name; });
  return found == clips.end() ? nullptr : found->get();
}

int Motion::FindParameter(std::string_view name) const {
  const auto found = std::ranges::find(parameters, name, &MotionParameter::name);
  return found == parameters.end() ? -1 : static_cast<int>(found - parameters.begin());
}

int Motion::CountValues() const {
  // The last target ends the row: a part at 0 and a field at 9 make 9 + 1 = 10 values.
  return targets.empty() ? 0 : targets.back().firstValue + targets.back().CountValues();
}

const MotionTarget& Motion::TargetOf(int value) const {
  // Finds the first target that starts after the value and steps back one: with starts 0 and 9,
  // value 8 belongs to the first and 9 to the second. The value must be from 0 to CountValues() -
  // 1, as there is nothing to step back to otherwise.
  return *std::prev(std::ranges::upper_bound(targets, value, {}, &MotionTarget::firstValue));
}

std::string MotionFile::Name() const {
  return motion_ ? std::filesystem::path(motion_->file).stem().string() : "none";
}

bool TextForm<MotionFile>::Read(std::string_view text, MotionFile& file) {
  const std::string name(text);
  // A missing file is refused with `file` unchanged, while one that exists but can't be parsed
  // throws out of Get.
  if (name != "none" && !Content::Exists(FileOf(name))) return false;
  file = name == "none" ? MotionFile() : MotionFile(Motion::Get(name));
  return true;
}

}  // namespace engine

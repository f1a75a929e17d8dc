#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Type.h"

namespace engine {

struct ComponentType;

// The values of a part or an object: how far it is moved, turned and resized from where it stands by itself.
struct MotionPlace {
  glm::vec3 move{0};
  glm::vec3 turn{0};
  glm::vec3 size{1};
};
constexpr int kPlaceValues = 9;

// What clips move. Its values follow each other among those that an animation works out in every frame.
struct MotionTarget {
  enum class Form { Part, Object, Field };

  Form form;
  std::string name;  // the part, or the path of the object; empty for the animation's own object
  int line;          // of the file, for whoever doesn't find it
  int firstValue = 0;

  const ComponentType* component = nullptr;  // Field
  const Field* field = nullptr;
  int element = 0;  // of a vector or a colour

  int CountValues() const { return form == Form::Field ? 1 : kPlaceValues; }
  bool IsSame(const MotionTarget& other) const;
};

// Something that happens at a moment of a clip.
struct MotionCue {
  enum class Deed { Call, Show, Hide };

  float time;
  Deed deed;
  std::string name;  // the handler, or the path of the object
  std::string argument;
};

struct MotionClip {
  struct Track {
    int value;
    Curve curve;
  };

  std::string name;
  float length = 0;
  bool loops = false;
  bool beginsAnywhere = false;  // so that a crowd doesn't breathe in step
  bool isStride = false;        // keeps step with the stride that it takes over from
  bool isForEyesOnly = true;    // moves nothing but parts of a model, which only a picture shows
  std::vector<Track> tracks;
  std::vector<MotionCue> cues;  // by their times

  // In place of the one that the value has, if any.
  void SetTrack(int value, const Curve& curve);
};

// What a component named Animator can be told from outside, and what its states ask about.
struct MotionParameter {
  enum class Sort { Bool, Int, Float, Trigger };

  std::string name;
  Sort sort;
  float start = 0;
};

struct MotionCondition {
  enum class Sign { Equal, Unequal, Less, Greater };

  int parameter;
  Sign sign;
  float value;

  bool IsMet(float current) const;
};

struct MotionTransition {
  int state;
  float fade = 0;
  bool isAfterEnd = false;
  std::vector<MotionCondition> conditions;
};

struct MotionState {
  std::string name;
  const MotionClip* clip;  // none lets the layers below through
  std::vector<MotionTransition> transitions;
};

struct MotionLayer {
  std::string name;
  std::vector<MotionState> states;            // it begins in the first one
  std::vector<MotionTransition> transitions;  // out of any state

  int FindState(std::string_view stateName) const;
};

// How something moves, from `content/motions/NAME.motion`. The same one serves everybody who moves so.
//
//   parameter IsOpen bool
//
//   clip open 0.5                                 its length; `loop`, `stride` or `anywhere` may follow
//     part lid TurnX 0:0 0.3:-95 0.5:-80          a part of the model: time:value ...
//     object Lamp Size 0.2:0 0.5:1                an object below this one, or `self`
//     field Lamp:Glow.Strength 0:0 0.5:1          a number in a component of it
//     at 0.1 call OnOpening                       a handler of a component on the own object
//     at end show Lamp                            or `hide`
//   clip close from crate/close                   another file's clip; lines below it add or replace
//
//   layer Lid
//     state Closed                                where it begins; no clip, so nothing moves
//       to Open in 0.1 when IsOpen                a fade of 0.1 s
//     state Open open
//       to Closed in 0.4 when not IsOpen
//       then Waiting                              when the clip has ended
//     to Broken when Force>3 Age=7                out of any state
//
// A later layer moves what its clips name, and lets through the rest of the layers before it.
class Motion {
 public:
  // Read once a run. Throws a ContentError.
  static std::shared_ptr<const Motion> Get(const std::string& name);
  static std::shared_ptr<const Motion> Parse(std::string_view text, const std::string& file);

  const MotionClip* FindClip(std::string_view name) const;
  int FindParameter(std::string_view name) const;
  int CountValues() const;
  // The one that the value belongs to.
  const MotionTarget& TargetOf(int value) const;

  std::string file;
  std::vector<MotionTarget> targets;
  std::vector<MotionParameter> parameters;
  std::vector<std::unique_ptr<const MotionClip>> clips;
  std::vector<MotionLayer> layers;
};

// The motion that a component's field names.
class MotionFile {
 public:
  MotionFile() = default;
  MotionFile(std::shared_ptr<const Motion> motion) : motion_(std::move(motion)) {}

  explicit operator bool() const { return motion_ != nullptr; }
  const Motion& operator*() const { return *motion_; }
  const Motion* operator->() const { return motion_.get(); }
  std::string Name() const;

 private:
  std::shared_ptr<const Motion> motion_;
};

template <>
struct TextForm<MotionFile> {
  static std::string Write(const MotionFile& file) { return file.Name(); }
  static bool Read(std::string_view text, MotionFile& file);
};

}  // namespace engine

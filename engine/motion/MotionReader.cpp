/*
 * Turns the outline of a motion file into the parameters, clips, targets and layers of a Motion.
 * Names are resolved while reading: a track ends up with the number of a value, a transition with
 * the index of a state, a condition with the index of a parameter. FindOrAdd hands out the value
 * numbers, so that clips moving the same thing share them. The first line that doesn't fit ends
 * the reading through Fail, which throws, and what was read until then stays in the motion.
 */
#include "engine/motion/MotionReader.h"

#include "engine/base/Number.h"
#include "engine/base/WrittenTypes.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

// The order counts: it is the offset of a value within its target, from 0 for MoveX to 8 for
// SizeZ. Size has no value of its own; ReadTrack spreads it over the three sides.
enum class Property { MoveX, MoveY, MoveZ, TurnX, TurnY, TurnZ, SizeX, SizeY, SizeZ, Size };

// Rest and turn where the author put no tangents: level at the ends and where the way turns back, so that
// nothing sets off at full speed or overshoots by itself. A loop goes on over its seam as it would within.
Curve Ease(const Curve& written, const MotionClip& clip) {
  using Key = Curve::Key;
  const std::vector<Key>& keys = written.Keys();
  const auto count = static_cast<int>(keys.size());
  // Without keys exactly at 0 and at the end of the clip there is no seam to join, and the first
  // and last keys are treated as plain ends.
  const bool isRound =
      clip.loops && count > 1 && keys.front().position == 0 && keys.back().position == clip.length;
  // Beyond the ends of a round curve this gives the key of the next lap, moved by the length of
  // the clip and by what the curve climbs in a lap. The first and last key are the same moment, so
  // one of them is stepped over. With 0:0 and 1:360, the neighbour before the first key is
  // -1:-360, which gives a slope of 720 / 2 = 360 and so an even turn.
  const auto neighbour = [&](int index) -> Key {
    if (index >= 0 && index < count) return keys[index];
    // The end key becomes its own neighbour, the difference is 0, and the curve is level there.
    if (!isRound) return keys[std::clamp(index, 0, count - 1)];
    const int way = index < 0 ? -1 : 1;
    const Key& beyond = keys[index - way * (count - 1)];
    const float climb = keys.back().value - keys.front().value;
    return {beyond.position + static_cast<float>(way) * clip.length,
            beyond.value + static_cast<float>(way) * climb};
  };
  Curve eased;
  for (int i = 0; i < count; ++i) {
    Key key = keys[i];
    if (key.isSmooth) {
      const Key before = neighbour(i - 1);
      const Key after = neighbour(i + 1);
      // Positive only if the value goes on in the same direction through this key. In 0:0 0.25:1
      // 0.75:-1 the middle key gives 1 * -2, so the curve turns back there and is level.
      const bool isPassing = (key.value - before.value) * (after.value - key.value) > 0;
      const float slope = isPassing ? (after.value - before.value) / (after.position - before.position) : 0;
      key = Key(key.position, key.value, slope, slope);
    }
    eased.Add(key);
  }
  return eased;
}

// The part of a vector or colour that a letter names; 0 for a plain number, -1 when there is none.
int FindElement(const Type& type, std::string_view letter) {
  const bool isNumber = type.form == Form::Scalar && type.kind != Kind::Text && type.kind != Kind::DateTime;
  if (isNumber) return letter.empty() ? 0 : -1;
  if (letter.size() != 1) return -1;
  const bool isColor = *type.id == typeid(Color);
  const int count = isColor                         ? 4
                    : *type.id == typeid(glm::vec2) ? 2
                    : *type.id == typeid(glm::vec3) ? 3
                    : *type.id == typeid(glm::vec4) ? 4
                                                    : 0;
  // The count cuts off letters the type doesn't have: "z" is found at 2, which is too far for a
  // vec2. A letter that isn't found gives npos, which fails the same comparison.
  const size_t element = std::string_view(isColor ? "rgba" : "xyzw").find(letter);
  return element < static_cast<size_t>(count) ? static_cast<int>(element) : -1;
}

// An empty name is the player's own object. A field written without an object has an empty name
// too, so "self:Glow.Strength" and "Glow.Strength" lead to the same target.
std::string PathOf(const std::string& word) {
  return word == "self" ? "" : word;
}

}  // namespace

void MotionReader::Fail(const OutlineNode& line, const std::string& sentence) const {
  throw ContentError(file_, line.line, sentence);
}

float MotionReader::ReadNumber(const OutlineNode& line, const std::string& word) const {
  const auto number = ParseNumber<float>(word);
  // Fail never returns, so there is a number to take in the next line.
  if (!number) Fail(line, "\"" + word + "\" is no number");
  return *number;
}

void MotionReader::Read(const std::vector<OutlineNode>& lines) {
  for (const OutlineNode& line : lines) {
    if (line.name == "parameter") {
      ReadParameter(line);
    } else if (line.name == "clip") {
      ReadClip(line);
    } else if (line.name != "layer") {
      Fail(line, "a motion is made of parameters, clips and layers, not of \"" + line.name + "\"");
    }
  }
  // Layers look up clips and parameters by name, and with a pass of their own they may stand above
  // them in the file.
  for (const OutlineNode& line : lines) {
    if (line.name == "layer") ReadLayer(line);
  }
}

void MotionReader::ReadParameter(const OutlineNode& line) {
  if (line.words.size() < 2) Fail(line, "write it as: parameter NAME bool, int, float or trigger");
  std::string sort = line.words[1];
  const auto known = ParseEnum<MotionParameter::Sort>(sort, true);
  if (!known) Fail(line, "\"" + sort + "\" is no kind of parameter: use bool, int, float or trigger");
  MotionParameter parameter{.name = line.words[0], .sort = *known};
  if (line.words.size() > 2) {
    const std::string& start = line.words[2];
    // Whatever its sort, a parameter starts as a float: true is 1, false is 0, and anything else
    // has to be a number.
    parameter.start = start == "true" ? 1 : start == "false" ? 0 : ReadNumber(line, start);
  }
  motion_.parameters.push_back(std::move(parameter));
}

// ---- clips

void MotionReader::ReadClip(const OutlineNode& line) {
  if (line.words.size() < 2) Fail(line, "write it as: clip NAME SECONDS");
  auto clip = std::make_unique<MotionClip>();
  clip->name = line.words[0];
  if (motion_.FindClip(clip->name)) Fail(line, "there is a clip \"" + clip->name + "\" already");
  // Index of the first word about repetition: 2 after "clip NAME SECONDS", 3 after "clip NAME from
  // FILE/CLIP".
  size_t next = 2;
  if (line.words[1] == "from") {
    if (line.words.size() < 3) Fail(line, "\"from\" is followed by FILE/CLIP");
    TakeOver(line, line.words[2], *clip);
    next = 3;
  } else {
    clip->length = ReadNumber(line, line.words[1]);
    if (clip->length <= 0) Fail(line, "a clip lasts longer than 0 seconds");
  }
  // This has to come before the children: Ease asks whether the clip loops, and both curves and
  // cues are checked against its length.
  for (; next < line.words.size(); ++next) ReadRepetition(line, line.words[next], *clip);
  for (const OutlineNode& child : line.children) {
    if (child.name == "at") {
      ReadCue(child, *clip);
    } else {
      ReadTrack(child, *clip);
    }
  }
  // Stable, so that cues of the same time are carried out in the order in which they were written,
  // such as a hide before the call that switches the object off.
  std::ranges::stable_sort(clip->cues, {}, &MotionCue::time);
  // A single track of an object or a field makes this false. A clip without tracks counts as one
  // for eyes, even if it has cues.
  clip->isForEyesOnly = std::ranges::all_of(clip->tracks, [&](const MotionClip::Track& track) {
    return motion_.TargetOf(track.value).form == MotionTarget::Form::Part;
  });
  motion_.clips.push_back(std::move(clip));
}

void MotionReader::ReadRepetition(const OutlineNode& line, const std::string& word, MotionClip& clip) {
  if (word != "loop" && word != "stride" && word != "anywhere") {
    Fail(line, "\"" + word + "\" says nothing about a clip: use loop, stride or anywhere");
  }
  // Each of the three words makes the clip loop. The other two flags are only ever added, so those
  // that came with a clip taken over stay.
  clip.loops = true;
  clip.isStride |= word == "stride";
  clip.beginsAnywhere |= word == "anywhere";
}

void MotionReader::TakeOver(const OutlineNode& line, const std::string& source, MotionClip& clip) {
  // The last slash divides, so "animals/dog/walk" is the clip walk in the file animals/dog.
  // Without a slash the whole word is taken as the file, which the message below then names.
  const size_t slash = source.rfind('/');
  const std::string file = source.substr(0, slash);
  if (slash == std::string::npos || !Content::Exists("motions/" + file + ".motion")) {
    Fail(line, "there is no motion \"" + file + "\": write FILE/CLIP");
  }
  const auto other = Motion::Get(file);
  const MotionClip* taken = other->FindClip(source.substr(slash + 1));
  if (!taken) Fail(line, "there is no clip \"" + source.substr(slash + 1) + "\" in " + other->file);
  // The assignment replaces the whole clip, its name included, so the name is saved from the old
  // one and put back.
  const std::string name = std::exchange(clip, *taken).name;
  clip.name = name;
  for (MotionClip::Track& track : clip.tracks) {
    MotionTarget target = other->TargetOf(track.value);
    // The target now belongs to this file, so a later complaint about it has to point at the line
    // here.
    target.line = line.line;
    // The track still counts as the other motion does. Its place within the target is kept and
    // only the start is changed: value 13 of a target that starts at 9 there and at 0 here becomes
    // 4.
    track.value += FindOrAdd(target) - target.firstValue;
  }
}

void MotionReader::ReadTrack(const OutlineNode& line, MotionClip& clip) {
  if (line.words.size() < 2) Fail(line, "what moves is followed by its name and by TIME:VALUE ...");
  if (line.name == "field") {
    clip.SetTrack(FindOrAdd(ReadField(line)), ReadCurve(line, 1, clip));
    return;
  }
  if (line.name != "part" && line.name != "object") {
    Fail(line,
         "clips move a part, an object or a field, or do something \"at\" a time, not \"" + line.name + "\"");
  }
  const bool isPart = line.name == "part";
  // Only for objects does "self" mean the owner; a part may really have that name.
  const MotionTarget target{.form = isPart ? MotionTarget::Form::Part : MotionTarget::Form::Object,
                            .name = isPart ? line.words[0] : PathOf(line.words[0]),
                            .line = line.line};
  const auto property = ParseEnum<Property>(line.words[1]);
  if (!property) {
    Fail(line, "\"" + line.words[1] + "\" can't be moved: use MoveX, MoveY, MoveZ, TurnX ... SizeZ, or Size");
  }
  const int first = FindOrAdd(target);
  const Curve curve = ReadCurve(line, 2, clip);
  if (*property != Property::Size) {
    // For a target that starts at 9, TurnY is value 9 + 4 = 13.
    clip.SetTrack(first + static_cast<int>(*property), curve);
    return;
  }
  for (const Property side : {Property::SizeX, Property::SizeY, Property::SizeZ}) {
    clip.SetTrack(first + static_cast<int>(side), curve);
  }
}

// "Lamp:Glow.Strength", or "Glow.Tint.a" of the own object.
MotionTarget MotionReader::ReadField(const OutlineNode& line) const {
  MotionTarget target{.form = MotionTarget::Form::Field, .line = line.line};
  std::string word = line.words[0];
  if (const size_t colon = word.find(':'); colon != std::string::npos) {
    target.name = PathOf(word.substr(0, colon));
    word.erase(0, colon + 1);
  }
  const size_t point = word.find('.');
  // Without a second point this is the length of the word, so the name below runs to its end. In
  // "Glow.Tint.a" the points are at 4 and 9, which leaves "Tint" for the name and "a" for the
  // element.
  const size_t second = std::min(word.find('.', point + 1), word.size());
  if (point == std::string::npos)
    Fail(line, "a field is written as Component.Field or Object:Component.Field");
  target.component = ComponentType::Find(word.substr(0, point));
  if (!target.component) Fail(line, "there is no component \"" + word.substr(0, point) + "\"");
  const std::string name = word.substr(point + 1, second - point - 1);
  target.field = target.component->type.FindField(name);
  if (!target.field) Fail(line, target.component->type.name + " has no field \"" + name + "\"");
  // The start is held within the word, because substr throws beyond its end. A field without an
  // element thus gives an empty letter, which only a plain number accepts.
  target.element =
      FindElement(target.field->type(), std::string_view(word).substr(std::min(second + 1, word.size())));
  if (target.element < 0) Fail(line, "\"" + word + "\" is no number, nor a part of a vector or colour");
  return target;
}

Curve MotionReader::ReadCurve(const OutlineNode& line, size_t firstWord, const MotionClip& clip) const {
  std::string text;
  // A curve is read as one text, so the words into which the line was split are joined again.
  for (size_t i = firstWord; i < line.words.size(); ++i) text += (text.empty() ? "" : " ") + line.words[i];
  Curve curve;
  if (!TextForm<Curve>::Read(text, curve) || curve.IsEmpty()) {
    Fail(line, "\"" + text + "\" is no curve: write TIME:VALUE ...");
  }
  // A key exactly at the end is allowed, and a loop needs one there to be eased over its seam.
  if (curve.Keys().back().position > clip.length) Fail(line, "this goes on after the end of the clip");
  return Ease(curve, clip);
}

int MotionReader::FindOrAdd(const MotionTarget& target) {
  for (const MotionTarget& known : motion_.targets) {
    if (known.IsSame(target)) return known.firstValue;
  }
  // Taken before the target is added: the new values begin where the known ones end, and the
  // numbers that tracks already hold stay right.
  const int first = motion_.CountValues();
  motion_.targets.push_back(target);
  motion_.targets.back().firstValue = first;
  return first;
}

void MotionReader::ReadCue(const OutlineNode& line, MotionClip& clip) const {
  if (line.words.size() < 3) Fail(line, "write it as: at TIME call HANDLER, or show or hide OBJECT");
  // "end" is replaced by the length at once, so the length has to be known by now.
  MotionCue cue{.time = line.words[0] == "end" ? clip.length : ReadNumber(line, line.words[0]),
                .name = line.words[2],
                .argument = line.words.size() > 3 ? line.words[3] : ""};
  if (cue.time < 0 || cue.time > clip.length) Fail(line, "this is beyond the end of the clip");
  const auto deed = ParseEnum<MotionCue::Deed>(line.words[1], true);
  if (!deed) Fail(line, "\"" + line.words[1] + "\" is nothing a clip can do: use call, show or hide");
  cue.deed = *deed;
  // This only asks whether some component has such a handler. Whether one on the object has it,
  // and whether an object to show or hide exists, turns out in MotionPlayer::Carry.
  if (cue.deed == MotionCue::Deed::Call && !ComponentType::IsHandlerKnown(cue.name)) {
    Fail(line, "no component has a handler \"" + cue.name + "\"");
  }
  clip.cues.push_back(std::move(cue));
}

// ---- layers

void MotionReader::ReadLayer(const OutlineNode& line) {
  if (line.words.size() != 1) Fail(line, "write it as: layer NAME");
  MotionLayer layer{.name = line.words[0]};
  // States come first and transitions in a second round, because a transition holds the index of
  // its state and may lead to one further down.
  for (const OutlineNode& child : line.children) {
    if (child.name == "to") continue;
    if (child.name != "state" || child.words.empty()) Fail(child, "a layer is made of: state NAME CLIP");
    if (layer.FindState(child.words[0]) >= 0)
      Fail(child, "there is a state \"" + child.words[0] + "\" already");
    // A state may do without a clip and then holds null. The pointer stays good while clips are
    // added, as the motion holds them by pointer too.
    const MotionClip* clip = child.words.size() > 1 ? motion_.FindClip(child.words[1]) : nullptr;
    if (!clip && child.words.size() > 1) Fail(child, "there is no clip \"" + child.words[1] + "\"");
    layer.states.push_back({.name = child.words[0], .clip = clip});
  }
  if (layer.states.empty()) Fail(line, "a layer needs a state to begin in");
  for (const OutlineNode& child : line.children) {
    if (child.name == "to") {
      layer.transitions.push_back(ReadTransition(child, layer));
      continue;
    }
    // The index can't be negative here, since the first round has added each of these states or
    // failed.
    MotionState& state = layer.states[layer.FindState(child.words[0])];
    for (const OutlineNode& way : child.children) state.transitions.push_back(ReadTransition(way, layer));
  }
  motion_.layers.push_back(std::move(layer));
}

MotionTransition MotionReader::ReadTransition(const OutlineNode& line, const MotionLayer& layer) const {
  if ((line.name != "to" && line.name != "then") || line.words.empty()) {
    Fail(line, "a state is left by \"to STATE in SECONDS when CONDITION\" or, at its end, by \"then STATE\"");
  }
  MotionTransition transition{.state = layer.FindState(line.words[0]), .isAfterEnd = line.name == "then"};
  if (transition.state < 0)
    Fail(line, "there is no state \"" + line.words[0] + "\" in the layer " + layer.name);
  size_t next = 1;
  // An "in" without a word after it isn't taken here and is refused by ReadConditions, which
  // expects "when" in its place.
  if (next + 1 < line.words.size() && line.words[next] == "in") {
    transition.fade = ReadNumber(line, line.words[next + 1]);
    next += 2;
  }
  ReadConditions(line, next, transition);
  // Settings from the lines below count as conditions too, so this can only be asked once they are
  // read. "then" needs none, as the end of the clip is reason enough.
  if (transition.conditions.empty() && !transition.isAfterEnd) Fail(line, "say when: \"when CONDITION\"");
  return transition;
}

void MotionReader::ReadConditions(const OutlineNode& line, size_t firstWord,
                                  MotionTransition& transition) const {
  if (firstWord < line.words.size() && line.words[firstWord] != "when") {
    Fail(line, "\"" + line.words[firstWord] + "\" says nothing here: write in SECONDS, or when CONDITION");
  }
  bool isWanted = true;
  for (size_t i = firstWord + 1; i < line.words.size(); ++i) {
    if (line.words[i] == "not") {
      isWanted = false;
      continue;
    }
    // "not" holds for one word: the exchange sets it back, so in "not Holding Riding" the second
    // is wanted again.
    transition.conditions.push_back(ReadCondition(line, line.words[i], std::exchange(isWanted, true)));
  }
  if (!isWanted) Fail(line, "\"not\" stands before the name of a bool; for numbers write !=");
  // Equality comes as children of the line, with a name and a text, and not as a word;
  // ReadCondition knows no single "=".
  for (const OutlineNode& setting : line.children) {
    transition.conditions.push_back({.parameter = FindParameter(line, setting.name),
                                     .sign = MotionCondition::Sign::Equal,
                                     .value = ReadNumber(line, setting.text)});
  }
}

// "IsOpen", "Speed<2", "Speed>2" or "Age!=3".
MotionCondition MotionReader::ReadCondition(const OutlineNode& line, const std::string& word,
                                            bool isWanted) const {
  using Sign = MotionCondition::Sign;
  const size_t at = word.find_first_of("<>!");
  const int parameter = FindParameter(line, word.substr(0, at));
  // A bare name asks for a bool, kept as a number: "IsOpen" means unequal to 0, "not IsOpen" equal
  // to 0.
  if (at == std::string::npos) return {parameter, isWanted ? Sign::Unequal : Sign::Equal, 0};
  const bool isUnequal = word.compare(at, 2, "!=") == 0;
  if (!isWanted || (word[at] == '!' && !isUnequal)) Fail(line, "\"" + word + "\" is no condition");
  // The number begins after the sign, which is two characters long for "!=" and one otherwise: at
  // 5 in "Age!=3", at 6 in "Speed<2".
  return {parameter,
          isUnequal         ? Sign::Unequal
          : word[at] == '<' ? Sign::Less
                            : Sign::Greater,
          ReadNumber(line, word.substr(at + (isUnequal ? 2 : 1)))};
}

int MotionReader::FindParameter(const OutlineNode& line, const std::string& name) const {
  const int parameter = motion_.FindParameter(name);
  if (parameter < 0) Fail(line, "there is no parameter \"" + name + "\"");
  return parameter;
}

}  // namespace engine

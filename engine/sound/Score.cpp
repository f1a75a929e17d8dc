#include "engine/sound/Score.h"

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"
#include "engine/sound/Options.h"

namespace engine {
namespace {

constexpr std::array<int, 7> kMajor{0, 2, 4, 5, 7, 9, 11};
constexpr std::array<int, 7> kMinor{0, 2, 3, 5, 7, 8, 10};

}  // namespace

void Score::Fail(const OutlineNode& line, const std::string& sentence) const {
  throw ContentError(file_, line.line, sentence);
}

std::optional<int> Score::ParsePitch(std::string_view text) {
  constexpr std::string_view kNames = "C D EF G A B";
  const size_t tone = text.empty() || text[0] == ' ' ? std::string_view::npos : kNames.find(text[0]);
  if (tone == std::string_view::npos) return std::nullopt;
  text.remove_prefix(1);
  const int shift = text.starts_with('#') ? 1 : text.starts_with('b') ? -1 : 0;
  if (shift != 0) text.remove_prefix(1);
  const auto octave = ParseNumber<int>(text);
  if (!octave || *octave < 0 || *octave > 9) return std::nullopt;
  return static_cast<int>(tone) + shift + 12 * (*octave + 1);
}

void Score::ReadPattern(const OutlineNode& line) {
  if (line.words.empty()) Fail(line, "write it as: pattern NAME BEATS");
  Pattern pattern;
  if (line.words.size() > 1) {
    const auto step = ParseNumber<float>(line.words[1]);
    if (!step || *step <= 0) Fail(line, "\"" + line.words[1] + "\" is no length of a step in beats");
    pattern.stepBeats = *step;
  }
  int holding = -1;
  for (const OutlineNode& row : line.children) {
    std::vector<std::string> words{row.name};
    words.insert(words.end(), row.words.begin(), row.words.end());
    for (const std::string& word : words) {
      if (word == "_" && holding >= 0) {
        ++pattern.steps[holding].length;
        pattern.steps.emplace_back();
      } else {
        pattern.steps.push_back(ReadStep(row, word));
        holding = static_cast<int>(pattern.steps.size()) - 1;
      }
    }
  }
  if (pattern.steps.empty()) Fail(line, "a pattern has its notes on the lines below");
  patterns_[line.words[0]] = std::move(pattern);
}

Score::Step Score::ReadStep(const OutlineNode& line, std::string_view word) const {
  Step step;
  if (word == ".") return step;
  const std::string written(word);
  while (word.ends_with('?') || word.ends_with('!')) {
    if (word.back() == '?') step.isByChance = true;
    if (word.back() == '!') step.level = 1.35f;
    word.remove_suffix(1);
  }
  for (const std::string_view part : Split(word, '+')) {
    const auto degree = ParseNumber<int>(part);
    const auto pitch = ParsePitch(part);
    if (!pitch && (!degree || *degree < 1 || *degree > 21)) Fail(line, "\"" + written + "\" is no note");
    step.sounds.push_back({.pitch = pitch.value_or(0), .degree = degree.value_or(0)});
  }
  return step;
}

void Score::ReadSection(const OutlineNode& line) {
  if (line.words.size() < 2) Fail(line, "write it as: section NAME CHORD ...");
  Section section;
  for (size_t i = 1; i < line.words.size(); ++i) {
    const auto chord = ParseNumber<int>(line.words[i]);
    if (!chord || *chord < 1 || *chord > 7) Fail(line, "a chord is a step of the key, from 1 to 7");
    section.chords.push_back(*chord);
  }
  for (const OutlineNode& child : line.children) {
    if (child.name != "play" || child.words.size() < 2) Fail(child, "write it as: play INSTRUMENT PATTERN");
    const auto instrument = std::ranges::find(recipe_.instruments, child.words[0], &Instrument::name);
    if (instrument == recipe_.instruments.end())
      Fail(child, "there is no instrument \"" + child.words[0] + "\"");
    const auto pattern = patterns_.find(child.words[1]);
    if (pattern == patterns_.end()) Fail(child, "there is no pattern \"" + child.words[1] + "\"");
    Voice voice{.instrument = static_cast<int>(instrument - recipe_.instruments.begin()),
                .pattern = &pattern->second};
    float octave = 4;
    ReadOptions(child, 2, file_, {{"octave", &octave}, {"level", &voice.level}, {"pan", &voice.pan}});
    voice.octave = static_cast<int>(octave);
    section.voices.push_back(voice);
  }
  sections_[line.words[0]] = std::move(section);
}

void Score::ReadForm(const OutlineNode& line) {
  for (const std::string& name : line.words) {
    const auto section = sections_.find(name);
    if (section == sections_.end()) Fail(line, "there is no section \"" + name + "\"");
    for (const Voice& voice : section->second.voices) Write(section->second, voice);
    end_ += static_cast<float>(section->second.chords.size()) * recipe_.Bar;
  }
  recipe_.Length = end_;
}

void Score::Write(const Section& section, const Voice& voice) {
  const Pattern& pattern = *voice.pattern;
  const float end = static_cast<float>(section.chords.size()) * recipe_.Bar;
  for (size_t i = 0;; ++i) {
    const float beat = static_cast<float>(i) * pattern.stepBeats;
    if (beat >= end - 1e-3f) return;
    const int chord = section.chords[static_cast<size_t>((beat + 1e-3f) / recipe_.Bar)];
    WriteStep(voice, pattern.steps[i % pattern.steps.size()], chord, beat);
  }
}

void Score::WriteStep(const Voice& voice, const Step& step, int chord, float beat) {
  if (step.isByChance && chance_.Value() < 0.5f) return;
  float late = chance_.Range(0.0f, 0.015f);
  for (const Sound& sound : step.sounds) {
    const float loudness = step.level * chance_.Range(0.85f, 1.1f);
    recipe_.notes.push_back({.instrument = voice.instrument,
                             .pitch = PitchOf(sound, chord, voice.octave),
                             .start = end_ + Shuffle(beat) + late,
                             .length = static_cast<float>(step.length) * voice.pattern->stepBeats,
                             .level = voice.level * loudness,
                             .pan = voice.pan});
    late += chance_.Range(0.01f, 0.025f);  // fingers come one after the other
  }
}

// Chords above the fourth step are taken from the octave below, so that no voice leaps about.
int Score::PitchOf(const Sound& sound, int chord, int octave) const {
  if (sound.degree == 0) return sound.pitch;
  const bool isMinor = recipe_.Key.ends_with("minor");
  const int degree = chord - 1 + sound.degree - 1 - (chord > 4 ? 7 : 0) + 7;
  return 12 * octave + recipe_.Tonic() + 12 * (degree / 7) + (isMinor ? kMinor : kMajor)[degree % 7];
}

float Score::Shuffle(float beat) const {
  const float part = beat - std::floor(beat);
  const float bent = part < 0.5f ? part * (1 + recipe_.Swing) : 1 - (1 - part) * (1 - recipe_.Swing);
  return beat - part + bent;
}

}  // namespace engine

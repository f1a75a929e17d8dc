/*
 * Turns the outline text of a sound into instruments and timed notes, and measures how long they
 * ring. The fields are read first, then the other lines in their order, so an instrument has to
 * stand above the lines that play it. Notes come from single play lines or from the score, which
 * works on the same recipe. What can't be understood ends in a ContentError with the file and the
 * line.
 */
#include "engine/sound/SoundRecipe.h"

#include "engine/scene/Content.h"
#include "engine/scene/FieldReader.h"
#include "engine/sound/Options.h"
#include "engine/sound/Score.h"

namespace engine {
namespace {

constexpr float kEchoSeconds = 0.3f;  // after the last note

class Reader {
 public:
  Reader(SoundRecipe& recipe, const std::string& file) : recipe_(recipe), file_(file), score_(recipe, file) {}

  void Read(std::vector<OutlineNode> lines) {
    const OutlineNode whole{.children = std::move(lines)};
    FieldReader(file_).ReadRecord(TypeOf<SoundRecipe>(), whole, &recipe_);
    for (const OutlineNode& line : whole.children) {
      if (line.form == OutlineNode::Form::Field) continue;
      if (line.name == "instrument") {
        ReadInstrument(line);
      } else if (line.name == "play") {
        ReadNote(line);
      } else if (line.name == "pattern") {
        score_.ReadPattern(line);
      } else if (line.name == "section") {
        score_.ReadSection(line);
      } else if (line.name == "form") {
        score_.ReadForm(line);
      } else {
        Fail(line, "a sound is made of instruments, and of what they play, not of \"" + line.name + "\"");
      }
    }
    // Asked only after the last line, as notes may come from play lines or from the score.
    if (recipe_.notes.empty()) Fail(whole, "nothing plays here");
  }

 private:
  [[noreturn]] void Fail(const OutlineNode& line, const std::string& sentence) const {
    throw ContentError(file_, line.line, sentence);
  }

  void ReadInstrument(const OutlineNode& line) {
    if (line.words.empty()) Fail(line, "an instrument needs a name");
    Instrument instrument{.name = line.words[0]};
    if (line.words.size() == 3 && line.words[1] == "from") {
      // What is borrowed has the same name and brings its tones, so the lines below may add more
      // or be left out.
      instrument = Borrow(line, line.words[0], line.words[2]);
    } else if (line.words.size() > 1) {
      Fail(line, "write it as: instrument NAME, or instrument NAME from SOUND");
    }
    for (const OutlineNode& child : line.children) {
      const auto wave = ParseEnum<Tone::Shape>(child.name, true);
      if (!wave)
        Fail(child, "\"" + child.name + "\" is no wave: use sine, triangle, square, saw, noise or string");
      // The wave is the line's own name and no field of Tone, so it is set here.
      Tone tone{.Wave = *wave};
      FieldReader(file_).ReadRecord(TypeOf<Tone>(), child, &tone);
      instrument.tones.push_back(std::move(tone));
    }
    if (instrument.tones.empty()) Fail(line, "an instrument has its tones on the lines below");
    recipe_.instruments.push_back(std::move(instrument));
  }

  Instrument Borrow(const OutlineNode& line, const std::string& name, const std::string& sound) const {
    const std::string other = SoundRecipe::FileOf(sound);
    // A sound can't borrow from itself: parsing it again would come back to this very line.
    if (!Content::Exists(other) || other == file_) Fail(line, "there is no sound \"" + sound + "\"");
    const SoundRecipe recipe = SoundRecipe::Parse(Content::Read(other), other);
    const auto found = std::ranges::find(recipe.instruments, name, &Instrument::name);
    if (found == recipe.instruments.end()) Fail(line, "there is no instrument \"" + name + "\" in " + other);
    return *found;
  }

  void ReadNote(const OutlineNode& line) {
    if (line.words.size() < 2) Fail(line, "write it as: play INSTRUMENT NOTE at BEAT");
    const auto instrument = std::ranges::find(recipe_.instruments, line.words[0], &Instrument::name);
    if (instrument == recipe_.instruments.end())
      Fail(line, "there is no instrument \"" + line.words[0] + "\"");
    const auto pitch = Score::ParsePitch(line.words[1]);
    if (!pitch) Fail(line, "\"" + line.words[1] + "\" is no note: write C4, F#4 or Bb4");
    // An index stays right while the list of instruments grows, where a pointer wouldn't.
    SoundRecipe::Note note{.instrument = static_cast<int>(instrument - recipe_.instruments.begin()),
                           .pitch = *pitch};
    // The options begin after the instrument and the pitch; those left out keep the defaults of
    // Note.
    ReadOptions(line, 2, file_,
                {{"at", &note.start}, {"for", &note.length}, {"level", &note.level}, {"pan", &note.pan}});
    recipe_.notes.push_back(note);
  }

  SoundRecipe& recipe_;
  std::string file_;
  Score score_;
};

}  // namespace

float Instrument::Duration(float length) const {
  float longest = 0;
  for (const Tone& tone : tones) longest = std::max(longest, tone.Duration(length));
  return longest;
}

SoundRecipe SoundRecipe::Parse(std::string_view text, const std::string& file) {
  SoundRecipe recipe;
  Reader(recipe, file).Read(ParseOutline(text, file));
  return recipe;
}

int SoundRecipe::Tonic() const {
  // Only the word before the space counts, read as a note of octave 0: "A minor" gives A0, which
  // is 21, and 21 % 12 = 9. A key that is no note falls back to 12, and so to C.
  return Score::ParsePitch(Key.substr(0, Key.find(' ')) + "0").value_or(12) % 12;
}

float SoundRecipe::Seconds() const {
  // A given length wins, even when notes ring beyond it.
  if (Length > 0) return Length * BeatSeconds();
  float end = 0;
  for (const Note& note : notes) {
    // The note that starts last needn't end last, so each is measured. At Tempo 120, a default
    // sine at beat 2 ends after 2 * 0.5 + 0.402 = 1.402 seconds, or 1.702 with the echo.
    const float ringing = instruments[note.instrument].Duration(note.length * BeatSeconds());
    end = std::max(end, note.start * BeatSeconds() + ringing);
  }
  return end + (Room > 0 ? kEchoSeconds : 0);
}

}  // namespace engine

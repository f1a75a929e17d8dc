#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/Outline.h"
#include "engine/sound/SoundRecipe.h"

namespace engine {

// The written music in a sound's file, turned into notes.
//
//   pattern strum 0.5                  steps of half a beat; repeated as long as its section lasts
//     1 . 3+5 . 1 . 3+5 3+5?           `.` rests, `_` holds on, `+` sounds together, `?` comes every other
//     time E5 _ D5 C5 . G4! . .             `!` is stressed
//   section verse 1 6 4 5              a chord a bar, by its step of the key
//     play ukulele strum octave 4 level 0.5 pan 0.2
//   form verse verse bridge verse
//
// A number counts the steps of the key from the chord's root: 1 3 5 is the chord.
class Score {
 public:
  Score(SoundRecipe& recipe, std::string file) : recipe_(recipe), file_(std::move(file)) {}

  void ReadPattern(const OutlineNode& line);
  void ReadSection(const OutlineNode& line);
  void ReadForm(const OutlineNode& line);

  // "F#4", "Bb3"; none when it is no note.
  static std::optional<int> ParsePitch(std::string_view text);

 private:
  struct Sound {
    int pitch = 0;   // when `degree` is 0
    int degree = 0;  // 1 is the chord's root
  };
  struct Step {
    std::vector<Sound> sounds;
    int length = 1;  // in steps
    float level = 1;
    bool isByChance = false;
  };
  struct Pattern {
    float stepBeats = 0.5f;
    std::vector<Step> steps;  // one that holds on follows as an empty one
  };
  struct Voice {
    int instrument;
    const Pattern* pattern;
    int octave = 4;
    float level = 1;
    float pan = 0;
  };
  struct Section {
    std::vector<int> chords;
    std::vector<Voice> voices;
  };

  [[noreturn]] void Fail(const OutlineNode& line, const std::string& sentence) const;
  Step ReadStep(const OutlineNode& line, std::string_view word) const;
  void Write(const Section& section, const Voice& voice);
  void WriteStep(const Voice& voice, const Step& step, int chord, float beat);
  int PitchOf(const Sound& sound, int chord, int octave) const;
  float Shuffle(float beat) const;

  SoundRecipe& recipe_;
  std::string file_;
  std::map<std::string, Pattern, std::less<>> patterns_;
  std::map<std::string, Section, std::less<>> sections_;
  float end_ = 0;     // of the form so far, in beats
  Random chance_{5};  // nobody plays like a machine
};

}  // namespace engine

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/sound/Tone.h"

namespace engine {

struct Instrument {
  std::string name;
  std::vector<Tone> tones;

  float Duration(float length) const;
};

// What a sound is made of: notes of a few instruments, and how they are put together. Times are in beats,
// which are seconds unless there is a tempo.
//
//   Loudness: -20                               in decibels below the loudest that can be, as ears weigh it
//   Room: 0.15                                  how much echo
//   instrument bell                             or `instrument bell from coins`
//     sine Decay=0.6                            a tone, see Tone.h
//     noise Level=0.1 Decay=0.02 Above=0:3000
//   play bell E6 at 0.1 for 0.5 level 0.8 pan -0.3
//
// Music adds patterns, sections of chords, and the order of the sections; see Score.h.
struct SoundRecipe {
  struct Note {
    int instrument;
    int pitch;  // semitones, 60 is C4
    float start = 0;
    float length = 1;
    float level = 1;
    float pan = 0;  // -1 is left, 1 right
  };

  float Loudness = -20;
  float Room = 0.1f;
  bool Loops = false;
  float Length = 0;  // 0: until everything has died away, or the form is through
  float Tempo = 60;
  float Swing = 0;  // how late the beats' second halves come: 0.33 is a shuffle
  float Bar = 4;    // beats
  std::string Key = "C major";

  static auto Fields() {
    return engine::Fields<&SoundRecipe::Loudness, &SoundRecipe::Room, &SoundRecipe::Loops,
                          &SoundRecipe::Length, &SoundRecipe::Tempo, &SoundRecipe::Swing, &SoundRecipe::Bar,
                          &SoundRecipe::Key>();
  }

  std::vector<Instrument> instruments;
  std::vector<Note> notes;

  static std::string FileOf(std::string_view sound) { return "sounds/" + std::string(sound) + ".sound"; }
  // Throws a ContentError.
  static SoundRecipe Parse(std::string_view text, const std::string& file);

  float BeatSeconds() const { return 60 / Tempo; }
  float Seconds() const;
  int Tonic() const;  // of the key, in semitones above C
};

}  // namespace engine

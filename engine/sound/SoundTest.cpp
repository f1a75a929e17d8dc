/*
 * Checks sounds from their text to what is heard. Some tests render a short recipe and mix it
 * directly, then look at the numbers for clicks, clipping and drift. Others parse recipes and
 * compare notes or error messages, and the last ones drive a SoundSource frame by frame, with no
 * device opened.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "engine/sound/Samples.h"
#include "engine/sound/SoundRecipe.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Speaker.h"

namespace engine {
namespace {

std::shared_ptr<const Samples> Render(const std::string& text) {
  return std::make_shared<Samples>(Samples::Render(SoundRecipe::Parse(text, "t")));
}

// The note starts at 0.5 and rings for 3.01 seconds, far beyond a length of 1, so the end of the
// loop falls where the tone is still loud and a bad seam would show.
std::shared_ptr<const Samples> Hum(float seconds) {
  return Render("Loudness: -1\nRoom: 0\nLoops: true\nLength: " + std::to_string(seconds) +
                "\ninstrument hum\n  sine Attack=0.01 Decay=3\nplay hum A3 at 0.5");
}

// The greatest change from one sample to the next of the left side.
float GreatestStep(const std::vector<float>& heard) {
  // Left and right take turns in the list, so the left neighbour is two places back.
  float greatest = 0;
  for (size_t i = 2; i < heard.size(); i += 2)
    greatest = std::max(greatest, std::abs(heard[i] - heard[i - 2]));
  return greatest;
}

std::vector<float> Listen(Mixer& mixer, float seconds) {
  // Two floats for each frame. The mixer goes on from where the last call ended, so pieces can be
  // joined into one recording.
  std::vector<float> heard(static_cast<size_t>(seconds * kSampleRate) * 2);
  mixer.Mix(heard);
  return heard;
}

// No step of a tone of 220 Hz is greater.
constexpr float kSmooth = 2 * 3.1416f * 220 / kSampleRate;

// The pieces are joined before they are measured, so that a jump between two calls counts as well.
// 2.51 seconds cross the seam of the loop twice; then the volume is halved and the voice stopped
// while it sounds. The first check makes sure that there was a tone at all, the last that the fade
// has ended in true silence.
TEST(Sound, LoopsAndCutsDontClick) {
  Mixer mixer;
  const auto voice = mixer.Start(Hum(1), 0, true, SoundGroup::Effects, 1);
  std::vector<float> heard = Listen(mixer, 2.51f);
  EXPECT_GT(GreatestStep(heard), kSmooth / 2);
  mixer.SetVolume(voice, 0.5f);
  // Started and stopped before anything is mixed: this mustn't click either.
  mixer.Stop(mixer.Start(Hum(1), 0.3, false, SoundGroup::Music, 1));
  const auto softer = Listen(mixer, 0.1f);
  heard.insert(heard.end(), softer.begin(), softer.end());
  mixer.Stop(voice);
  const auto silence = Listen(mixer, 0.1f);
  heard.insert(heard.end(), silence.begin(), silence.end());
  EXPECT_LT(GreatestStep(heard), kSmooth * 1.6f);
  EXPECT_EQ(heard.back(), 0);
}

TEST(Sound, ManyLoudOnesAtOnceDontClip) {
  Mixer mixer;
  // Twelve at full volume add up to far more than 1. The sum has to stay within 1 and still come
  // close to it, so turning everything down wouldn't pass.
  for (int i = 0; i < 12; ++i) mixer.Start(Hum(1), 0.5, true, SoundGroup::Effects, 1);
  const auto heard = Listen(mixer, 0.5f);
  EXPECT_GT(std::ranges::max(heard), 0.95f);
  EXPECT_LE(std::ranges::max(heard), 1);
}

TEST(Sound, AHigherNoteIsShorterAndAsSmooth) {
  Mixer mixer;
  // At speed 2 the second of sound lasts half a second: 0.49 is just before its end, and 0.02 more
  // is past it. The steps between samples double too, which the two limits below check from both
  // sides.
  mixer.Start(Hum(1), 0, false, SoundGroup::Effects, 1, 2);
  const auto heard = Listen(mixer, 0.49f);
  EXPECT_GT(GreatestStep(heard), kSmooth);
  EXPECT_LT(GreatestStep(heard), kSmooth * 2 * 1.1f);
  Listen(mixer, 0.02f);
  EXPECT_EQ(std::ranges::max(Listen(mixer, 0.1f)), 0);
}

TEST(Sound, APluckedStringSwingsAroundSilence) {
  const auto samples = Render("Loudness: -12\ninstrument string\n  string Decay=1\nplay string C4");
  double sum = 0;
  for (const Samples::Frame& frame : samples->frames) sum += frame.left;
  // The mean has to be near 0, which holds only if PluckedString takes the middle out of its
  // noise.
  EXPECT_LT(std::abs(sum / static_cast<double>(samples->frames.size())), 20);
}

TEST(Sound, AScoreBecomesNotesOfItsChords) {
  const SoundRecipe recipe = SoundRecipe::Parse(R"(
Tempo: 120
Key: A minor
instrument pluck
  string
pattern steps 1
  1 _ 3+8 .
  C5!
section verse 1 4
  play pluck steps octave 4
form verse verse
)",
                                                "t");
  std::string notes;
  for (const auto& note : recipe.notes) {
    notes += std::to_string(std::lround(note.start)) + ":" + std::to_string(note.pitch) + " ";
  }
  // The pattern has five steps of a beat: four on its first line, and the fixed C5 on the second.
  // It starts over at beat 5, where the chord is the fourth, D minor, so 1 is now D5 (74) and 3+8
  // are F5 and D6 (77 and 86). The second verse begins at beat 8 with the pattern from its start.
  EXPECT_EQ(notes, "0:69 2:72 2:81 4:72 5:74 7:77 7:86 8:69 10:72 10:81 12:72 13:74 15:77 15:86 ");
  EXPECT_EQ(recipe.notes[0].length, 2);
  // Sixteen beats of half a second, with neither ringing nor echo added: measured by its last
  // notes it would be 8.202.
  EXPECT_EQ(recipe.Seconds(), 8);
}

TEST(Sound, AWrongNameIsAnErrorThatSaysWhere) {
  const std::pair<const char*, const char*> cases[] = {
      {"Loudnes: 3", "t:1: SoundRecipe has no field \"Loudnes\""},
      {"instrument a\n  sinus",
       "t:2: \"sinus\" is no wave: use sine, triangle, square, saw, noise or string"},
      {"instrument a\n  sine Decai=2", "t:2: Tone has no field \"Decai\""},
      {"play a C4", "t:1: there is no instrument \"a\""},
      {"instrument a\n  sine\nplay a H4", "t:3: \"H4\" is no note: write C4, F#4 or Bb4"},
      {"instrument a\n  sine\nplay a C4 um 3", "t:3: \"um\" says nothing here: use at, for, level, pan"},
      {"pattern p\n  1 x", "t:2: \"x\" is no note"},
      {"form verse", "t:1: there is no section \"verse\""},
  };
  for (const auto& [text, sentence] : cases) {
    try {
      SoundRecipe::Parse(text, "t");
      // Reached only when the text was accepted.
      ADD_FAILURE() << text;
    } catch (const ContentError& error) {
      EXPECT_STREQ(error.what(), sentence);
    }
  }
  // The game's own sounds have to parse as well.
  for (const std::string& file : Content::List("sounds", ".sound")) {
    EXPECT_NO_THROW(SoundRecipe::Parse(Content::Read(file), file)) << file;
  }
}

class SoundSourceTest : public testing::Test {
 protected:
  void TearDown() override {
    const LogCapture quiet;
    Frame::End();
  }
  static void Run(double seconds) {
    // Whole frames of a tenth of a second: 0.25 would be rounded to 3 of them.
    for (int i = 0; i < std::lround(seconds * 10); ++i) Frame::Run(0.1);
  }
  SoundSource& source = SceneObject::Create("radio").Add<SoundSource>(
      [](SoundSource& made) { made.Clip = SoundClip("unlock"); });
};

TEST_F(SoundSourceTest, PauseGoesOnInPlaceAndANewSoundCutsTheOld) {
  // The game's time stands still throughout, and the sound has to go on all the same.
  Time::SetScale(0);
  source.Play();
  Run(0.5);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  Run(3);
  source.Play();
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_NEAR(source.Position(), 0.5, 1e-6);
  source.PlayOnce(SoundClip("pop"));
  EXPECT_EQ(source.Position(), 0);
  Run(1);
  EXPECT_FALSE(source.IsPlaying());
  source.Loops = true;
  source.Play();
  Run(10);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundSourceTest, EndsWithItsObjectAndRestsWithTheGame) {
  source.PlaysAtOnce = true;
  source.Owner().SetActive(false);
  // Refused, as the object isn't active; once it is, PlaysAtOnce starts the sound.
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
  source.Owner().SetActive(true);
  Run(0.2);
  source.OnPause(true);
  Run(5);
  source.OnPause(false);
  EXPECT_NEAR(source.Position(), 0.2, 1e-6);
  // A second call must change nothing: resuming again would start from 0, as position_ was used up
  // by the first.
  source.OnPause(false);
  EXPECT_NEAR(source.Position(), 0.2, 1e-6);
}

}  // namespace
}  // namespace engine

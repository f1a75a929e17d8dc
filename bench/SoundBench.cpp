// How ten minutes of play sound, early in the first store and late in another: what the player hears, mixed
// as he hears it. Tells how loud the loudest moment is, and for how long the limiter has to bend.
//
//   SoundBench [FOLDER]      also leaves the mixes there, as 16-bit WAV files
//   SoundBench cues          each sound by itself: how loud it is, and how much of it a phone gives

#include <array>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <numbers>
#include <thread>

#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/scene/Content.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Speaker.h"
#include "engine/sound/Tone.h"
#include "game/automation/AutoPlaySetting.h"

namespace {

using engine::kSampleRate;

// A filter of second order, as the norm for loudness describes its two.
class Filter {
 public:
  Filter(std::array<double, 3> b, std::array<double, 2> a) : b_(b), a_(a) {}
  static Filter HighPass(double frequency) {
    const double w = 2 * std::numbers::pi * frequency / kSampleRate;
    const double alpha = std::sin(w) / std::numbers::sqrt2;
    const double cosine = std::cos(w);
    const double a0 = 1 + alpha;
    return {{(1 + cosine) / 2 / a0, -(1 + cosine) / a0, (1 + cosine) / 2 / a0},
            {-2 * cosine / a0, (1 - alpha) / a0}};
  }
  double Pass(double sample) {
    const double passed = b_[0] * sample + z1_;
    z1_ = b_[1] * sample - a_[0] * passed + z2_;
    z2_ = b_[2] * sample - a_[1] * passed;
    return passed;
  }

 private:
  std::array<double, 3> b_;
  std::array<double, 2> a_;
  double z1_ = 0;
  double z2_ = 0;
};

// Loudness in LUFS over the last 0.4 s, measured ten times a second.
class Meter {
 public:
  void Hear(double left, double right) {
    for (auto [ear, sample] : {std::pair{0, left}, {1, right}}) {
      const double weighed = rumble_[ear].Pass(head_[ear].Pass(sample));
      tenth_ += weighed * weighed;
    }
    if (++count_ < kSampleRate / 10) return;
    tenths_.push_back(tenth_ / count_);
    tenth_ = 0;
    count_ = 0;
    if (tenths_.size() < 4) return;
    const double power = (tenths_.end()[-1] + tenths_.end()[-2] + tenths_.end()[-3] + tenths_.end()[-4]) / 4;
    loudest_ = std::max(loudest_, -0.691 + 10 * std::log10(power + 1e-12));
  }
  double Loudest() const { return loudest_; }

 private:
  static Filter Head() {  // what a head does to high tones, at 44,100 samples a second
    return {{1.5308412300503478, -2.6509799951547297, 1.1690790799215869},
            {-1.6636551132560204, 0.7125954280732254}};
  }
  static Filter Rumble() {
    return {{0.9995600645425144, -1.9991201290850288, 0.9995600645425144},
            {-1.9891696736297957, 0.9891990357870394}};
  }

  std::array<Filter, 2> head_{Head(), Head()};
  std::array<Filter, 2> rumble_{Rumble(), Rumble()};
  std::vector<double> tenths_;
  double tenth_ = 0;
  int count_ = 0;
  double loudest_ = -120;
};

std::vector<std::string> SoundNames() {
  std::vector<std::string> names;
  for (const std::string& file : engine::Content::List("sounds", ".sound")) {
    names.push_back(std::filesystem::path(file).stem());
  }
  return names;
}

std::shared_ptr<const engine::Samples> Wait(const engine::Sound& sound) {
  while (!sound.GetSamples()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  return sound.GetSamples();
}

double LoudestOf(const engine::Samples& samples, double lowest) {
  Meter meter;
  std::array<Filter, 2> phone{Filter::HighPass(lowest), Filter::HighPass(lowest)};
  for (const auto& frame : samples.frames) {
    meter.Hear(phone[0].Pass(frame.left / 32768.0), phone[1].Pass(frame.right / 32768.0));
  }
  for (int i = 0; i < kSampleRate / 2; ++i) meter.Hear(0, 0);  // what is shorter counts as it is
  return meter.Loudest();
}

void TellCues() {
  std::printf("%-20s %8s %8s\n", "LUFS", "whole", "phone");
  for (const std::string& name : SoundNames()) {
    const auto samples = Wait(*engine::Sound::Get(name));
    std::printf("%-20s %8.1f %8.1f\n", name.c_str(), LoudestOf(*samples, 20), LoudestOf(*samples, 350));
  }
}

void WriteWav(const std::filesystem::path& path, const std::vector<int16_t>& samples) {
  const auto bytes = static_cast<uint32_t>(samples.size() * 2);
  const std::array<uint32_t, 11> header{0x46464952, bytes + 36, 0x45564157,  0x20746d66,
                                        16,         0x00020001, kSampleRate, kSampleRate * 4,
                                        0x00100004, 0x61746164, bytes};
  std::ofstream file(path, std::ios::binary);
  file.write(reinterpret_cast<const char*>(header.data()), sizeof(header));
  file.write(reinterpret_cast<const char*>(samples.data()), bytes);
}

void Play(const char* name, game::MapName store, double skipped, const std::filesystem::path& kept) {
  constexpr double kSeconds = 600;
  const auto folder = std::filesystem::temp_directory_path() / "pebbleford-sound-bench";
  std::filesystem::remove_all(folder);
  if (store != game::MapName::Map1_FarmersMarket) app::ArriveAtStore(folder, store);
  app::Session session({.isHeadless = true, .seed = 1, .dataFolder = folder});
  std::vector<std::shared_ptr<const engine::Samples>>
      ready;  // the game runs faster than sounds are worked out
  for (const std::string& sound : SoundNames()) ready.push_back(Wait(*engine::Sound::Get(sound)));
  engine::Speaker::OpenForTaking();
  std::vector<float> frame(static_cast<size_t>(kSampleRate / 60) * 2);
  const auto run = [&](double seconds) {
    for (int i = 0; i < static_cast<int>(seconds * 60); ++i) {
      session.RunFrame();
      engine::Speaker::Take(frame);
    }
  };
  run(5);
  game::AutoPlaySetting::StartAutoPlay();
  run(skipped);

  Meter meter;
  std::vector<int16_t> samples;
  int bentTenths = 0;
  bool isBent = false;
  for (int i = 0; i < static_cast<int>(kSeconds * 60); ++i) {
    session.RunFrame();
    engine::Speaker::Take(frame);
    for (size_t at = 0; at < frame.size(); at += 2) {
      meter.Hear(frame[at], frame[at + 1]);
      isBent |= std::max(std::abs(frame[at]), std::abs(frame[at + 1])) > 0.8f;
    }
    if (i % 6 == 5) bentTenths += std::exchange(isBent, false);
    if (!kept.empty()) {
      for (const float sample : frame) samples.push_back(static_cast<int16_t>(sample * 32767));
    }
  }
  std::printf("%-6s loudest 0.4 s %6.1f LUFS, bent for %.1f s of %.0f\n", name, meter.Loudest(),
              bentTenths / 10.0, kSeconds);
  if (!kept.empty()) WriteWav(kept / (std::string(name) + ".wav"), samples);
}

}  // namespace

int main(int count, char** words) {
  const std::string word = count > 1 ? words[1] : "";
  if (word == "cues") {
    TellCues();
    return 0;
  }
  Play("early", game::MapName::Map1_FarmersMarket, 0, word);
  Play("late", game::MapName::Map4_Cafe, 1500, word);
}

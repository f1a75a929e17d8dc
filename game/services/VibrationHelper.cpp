/*
 * Turns named effects and plain durations into calls of the Android vibration plugin. Haptic looks
 * an effect up in a table and sends it as one shot or as a waveform, through the AndroidVibrate
 * overloads. These do nothing unless the device was found able to vibrate when the helper was
 * initialised.
 */
#include "game/services/VibrationHelper.h"

#include <array>

#include "framework/AndroidPlugin.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

using framework::BvDebug;

constexpr framework::AndroidPlugin kVibrationPlugin("com.brimvel.corvex.vibration.VibrationPlugin");
constexpr const char* kNoPlugin = "VibrationHelper.AndroidVibrate: Plugin=null";

struct Strength {
  int64_t milliseconds;
  int amplitude;
};
constexpr Strength kPause{20, 0};
constexpr Strength kLight{20, 40};
constexpr Strength kMedium{40, 120};
constexpr Strength kHeavy{80, 255};

// In the order of their numbers. Those of more than one begin at once, with a pause of no length.
using Effect = std::vector<Strength>;
// The enum's number is the index, so a new type needs its row at the same place. A number beyond
// the table makes at() throw.
const Effect& EffectOf(VibrationHelper::HapticTypes type) {
  constexpr Strength kBegin{0, 0};
  static const std::array<Effect, 7> effects{{
      {kLight},
      {kBegin, kLight, kPause, kHeavy},
      {kBegin, kHeavy, kPause, kMedium},
      {kBegin, kMedium, kPause, kMedium, kPause, kHeavy, kPause, {20, 40}},
      {kLight},
      {kMedium},
      {kHeavy},
  }};
  return effects.at(static_cast<size_t>(type));
}

}  // namespace

bool VibrationHelper::HasVibrator() const {
  // Without the plugin the answer is false, which keeps the AndroidVibrate overloads silent from
  // then on.
  return kVibrationPlugin.Ask("hasVibrator", false, "VibrationHelper.HasVibrator: Plugin=null");
}

void VibrationHelper::Haptic(HapticTypes type) const {
  const Effect& effect = EffectOf(type);
  // MediumImpact has one entry and becomes a single shot of 40 ms at 120.
  if (effect.size() == 1) return AndroidVibrate(effect[0].milliseconds, effect[0].amplitude);
  Milliseconds timings;
  std::vector<int> amplitudes;
  // Splits the pairs into two lists of equal length: Success gives timings 0, 20, 20, 80 and
  // amplitudes 0, 40, 0, 255.
  for (const auto& [milliseconds, amplitude] : effect) {
    timings.push_back(milliseconds);
    amplitudes.push_back(amplitude);
  }
  AndroidVibrate(timings, amplitudes, -1);
}

void VibrationHelper::Medium() const {
  // The player's switch is read here, not in Haptic.
  if (PlayerPrefsProperties::EnableVibrate()) Haptic(HapticTypes::MediumImpact);
}

void VibrationHelper::VibrateNope() const {
  // Android begins a pattern with a wait: none here, then 60 ms of vibration and 250 ms of rest.
  AndroidVibrate({0, 60, 250}, -1);
}

void VibrationHelper::AndroidVibrate(int64_t milliseconds, int amplitude) const {
  if (!canVibrator_) return;
  // Zero means silence and is refused for a single shot; -1 passes, as the device's default
  // strength.
  if (amplitude == 0) {
    return BvDebug::LogError(
        "VibrationHelper.AndroidVibrate: The amplitude must between 1 and 255 inclusive!");
  }
  kVibrationPlugin.Tell("createOneShot", kNoPlugin, milliseconds, amplitude);
}

void VibrationHelper::AndroidVibrate(const Milliseconds& pattern, int repeat) const {
  if (canVibrator_) kVibrationPlugin.Tell("createWaveform", kNoPlugin, pattern, repeat);
}

void VibrationHelper::AndroidVibrate(const Milliseconds& timings, const std::vector<int>& amplitudes,
                                     int repeat) const {
  if (!canVibrator_) return;
  // Each timing needs the amplitude at its own index, so unequal lists are logged and not sent.
  if (timings.size() != amplitudes.size()) {
    return BvDebug::LogErrorFormat(
        "VibrationHelper.AndroidVibrate: timing and amplitude arrays must be of equal length! "
        "timings.Length={0},amplitudes.Length={1}",
        timings.size(), amplitudes.size());
  }
  kVibrationPlugin.Tell("createWaveform", kNoPlugin, timings, amplitudes, repeat);
}

void VibrationHelper::Cancel() const {
  kVibrationPlugin.Tell("cancel", "VibrationHelper.Cancel: Plugin=null");
}

}  // namespace game

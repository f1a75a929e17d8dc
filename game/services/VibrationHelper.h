#pragma once

#include <cstdint>
#include <vector>

#include "framework/Singleton.h"

namespace game {

// Lets the player feel what happens, where his device can.
class VibrationHelper : public framework::Singleton<VibrationHelper> {
 public:
  enum class HapticTypes {
    Selection = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    LightImpact = 4,
    MediumImpact = 5,
    HeavyImpact = 6
  };
  using Milliseconds = std::vector<int64_t>;

  bool HasVibrator() const;

  void Haptic(HapticTypes type) const;
  void Selection() const { Haptic(HapticTypes::Selection); }
  void Success() const { Haptic(HapticTypes::Success); }
  void Warning() const { Haptic(HapticTypes::Warning); }
  void Failure() const { Haptic(HapticTypes::Failure); }
  void Light() const { Haptic(HapticTypes::LightImpact); }
  // What goods, money and purchases feel like. Not for whoever has switched it off.
  void Medium() const;
  void Heavy() const { Haptic(HapticTypes::HeavyImpact); }

  void LongVibration() const { AndroidVibrate(70, -1); }
  void VibratePop() const { AndroidVibrate(50, -1); }
  void VibratePeek() const { AndroidVibrate(60, -1); }
  void VibrateNope() const;
  void VibrationShortNote() const { VibratePeek(); }

  // From 1 to 255, or -1 for the device's own strength.
  void AndroidVibrate(int64_t milliseconds, int amplitude) const;
  // Pauses and vibrations in turn, again from that place on until Cancel; -1 for once.
  void AndroidVibrate(const Milliseconds& pattern, int repeat) const;
  // Each with its strength, 0 for a pause.
  void AndroidVibrate(const Milliseconds& timings, const std::vector<int>& amplitudes, int repeat) const;
  void Cancel() const;

 protected:
  void Initialize() override { canVibrator_ = HasVibrator(); }

 private:
  bool canVibrator_ = false;
};

}  // namespace game

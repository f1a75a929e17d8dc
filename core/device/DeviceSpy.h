#pragma once

#include <string>

#include "core/SerialVersion.h"
#include "core/device/ABI.h"
#include "engine/base/TimeSpan.h"

namespace core {

// Facts about the device and the running program. Each is found out when it is first asked for, and most are
// kept for the run. What the device doesn't tell is an empty text, false, or a careful guess.
//
// DeviceSpy::LittleBirdie tells when one of them changes, and DeviceSpy::GeoIP finds the country; each has a
// header of its own.
class DeviceSpy {
 public:
  class GeoIP;
  class LittleBirdie;

  // ---- what it is
  // "samsung" and "SM-G991B"
  static std::string Brand();
  static std::string Model();
  static core::ABI ABI();
  static bool Is64Bit();
  static SerialVersion OSVersion();  // on Android its API level
  static bool IsTablet();
  static bool IsAndroidGO();
  static bool IsBlueStacks();

  // ---- who has it
  static std::string UDID();        // the device's
  static std::string FallbackID();  // the installation's
  static std::string IDFA();        // empty for somebody who doesn't want to be followed
  static std::string IDFV();
  static bool IsTrackingLimited();

  // ---- where it is
  // As the lookup has found it, or "iv" while it is not known.
  static std::string CountryISOString();
  static std::string LanguageISOString();  // "EN"
  static std::string TimezoneISOString();  // "+0545"
  static engine::TimeSpan TimezoneOffset();
  static std::string Carrier();
  static std::string Browser();

  // ---- its memory, in millions of bytes
  static float TotalRAM();
  static float AvailableRAM();
  static float CurrentRAM();  // what the program takes up
  static float LowRAMThreshold();
  static bool IsRAMLow();
  static int64_t CalcRAMUsageBytes();
  static int CalcRAMUsageMB();
  static int CalcRAMUsageMiB();
  static float CalcRAMUsagePercent();  // from 0 to 1

  // ---- what it shows
  static float AspectRatio();  // the longer side by the shorter one
  static float DiagonalInches();
  static float DPI();
  static SerialVersion GLVersion();
  static bool IsT1Graphics();  // the weakest kind that anything can be drawn with
  static int ScreenRefreshHz();
  static float CurrentFPS();
  // Whether a frame of that many real seconds took one and a half times as long as it should.
  static bool IsSlowFrame(float deltaTime);
  static bool IsSlowFrame();
  // As a part of the frames that the device could show.
  static float NormalizeFPS(float fps);

  // All of them as one JSON object.
  static std::string ToJson();
  // Forgets them all, with the identifiers that outlive a run.
  static void Reset();
};

}  // namespace core

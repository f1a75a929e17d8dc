#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"

namespace framework {

// What the device is and how it does. Where the device doesn't say, the answers are those of an English phone
// in the United States, and zero.
class DeviceInfoUtility : public Singleton<DeviceInfoUtility> {
 public:
  enum class DeviceType { Unknown = 0, Editor = 1, iPhone = 2, iPod = 3, iPad = 4, Android = 5 };

  // ---- what it is
  // A desktop counts as the editor.
  DeviceType GetDeviceType();
  std::string GetDeviceName() const;
  std::string GetAndroidId() const;
  std::string GetAdvertisingId() const;
  // Android's API level. Raises a platform::AndroidError where there is none.
  const std::string& SystemVersion();
  // Raises an engine::ConversionError for what is no number.
  bool IsOsVersionGreaterThanOrEqual(const std::string& minimumVersion);

  // ---- where it is
  std::string GetLanguageCode() const;
  std::string GetDisplayCountry() const;
  std::string GetRegion() const;

  // ---- how much it has
  std::vector<std::string> GetDeviceSpace() const;
  int64_t GetFreeSpaceMB(bool isExternalStorage) const;
  int64_t GetTotalMemory() const;  // in MB, as the next two
  int64_t GetMemoryUsed() const;
  int64_t GetAvailableMemory() const;
  float GetTotalReservedMemoryMB() const;

  // ---- how it does
  void StartCalculateFPS();
  void StopCalculateFPS();
  // Over the last full second; 0 until one was measured.
  float CurrentFPS() const { return currentFps_; }

 private:
  engine::FrameTask CalculateFPS();

  DeviceType deviceType_ = DeviceType::Editor;
  std::string systemVersion_;
  engine::TaskHandle calculateFpsFrameTask_;
  float currentFps_ = 0;
};

}  // namespace framework

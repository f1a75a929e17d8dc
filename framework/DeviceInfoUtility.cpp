/*
 * Answers questions about the device from engine::Device, from the Java class behind kUtilities
 * and from Android's Build$VERSION. Questions to kUtilities carry a fallback and an error text,
 * while SystemVersion throws. The device type and the system version are kept once found. The
 * frame rate comes from a frame task that writes currentFps_ and runs from StartCalculateFPS to
 * StopCalculateFPS.
 */
#include "framework/DeviceInfoUtility.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "engine/scene/Time.h"
#include "framework/AndroidPlugin.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"

namespace framework {
namespace {

using engine::Device;

constexpr AndroidPlugin kUtilities("com.brimvel.corvex.utils.Utilities");

std::string AskText(std::string_view operation, std::string otherwise, std::string_view error) {
  return kUtilities.Ask(operation, std::move(otherwise), error);
}

// Looks for the word anywhere in the model, in small letters, so "iPad13,4" gives iPad. A model
// with none of the words gives Unknown.
DeviceInfoUtility::DeviceType FindAppleKind(const std::string& model) {
  using Type = DeviceInfoUtility::DeviceType;
  const std::string lower = engine::ToLower(model);
  for (const auto& [word, type] :
       {std::pair("ipad", Type::iPad), {"iphone", Type::iPhone}, {"ipod", Type::iPod}}) {
    if (lower.find(word) != std::string::npos) return type;
  }
  return Type::Unknown;
}

}  // namespace

// ---- what it is

DeviceInfoUtility::DeviceType DeviceInfoUtility::GetDeviceType() {
  // Editor is both the starting value and the answer for a desktop, so a desktop looks at the
  // device again at every call. Another result, Unknown included, is final.
  if (deviceType_ == DeviceType::Editor) {
    const Device& device = Device::Current();
    if (device.system == Device::System::Android) deviceType_ = DeviceType::Android;
    if (device.system == Device::System::iPhone) deviceType_ = FindAppleKind(device.model);
  }
  return deviceType_;
}

std::string DeviceInfoUtility::GetDeviceName() const {
  return Device::Current().model;
}

std::string DeviceInfoUtility::GetAndroidId() const {
  return AskText("getAndroidId", "", "DeviceInfoUtility: GetAndroidId failed!");
}

std::string DeviceInfoUtility::GetAdvertisingId() const {
  return AskText("getAdvertisingId", "", "DeviceInfoUtility: GetAdvertisingId failed!");
}

const std::string& DeviceInfoUtility::SystemVersion() {
  if (systemVersion_.empty()) {
    const auto version = platform::AndroidBridge::FindClass("android.os.Build$VERSION");
    if (!version) throw platform::AndroidError("this is no Android device");
    systemVersion_ = std::to_string(version->Get<int>("SDK_INT"));
  }
  return systemVersion_;
}

bool DeviceInfoUtility::IsOsVersionGreaterThanOrEqual(const std::string& minimumVersion) {
  // Compared as numbers, since as text "9" would come after "33". Both are API levels, so for
  // Android 13 the minimum is "33".
  return engine::ToNumber<float>(SystemVersion()) >= engine::ToNumber<float>(minimumVersion);
}

// ---- where it is

std::string DeviceInfoUtility::GetLanguageCode() const {
  return AskText("getLanguageCode", "en", "DeviceInfoUtility: GetLanguageCode failed!");
}

std::string DeviceInfoUtility::GetDisplayCountry() const {
  return AskText("getDisplayCountry", "United States", "DeviceInfoUtility: GetDisplayCountry failed!");
}

std::string DeviceInfoUtility::GetRegion() const {
  return AskText("getRegion", "US", "DeviceInfoUtility: GetRegion failed!");
}

// ---- how much it has

std::vector<std::string> DeviceInfoUtility::GetDeviceSpace() const {
  const std::string space = AskText("getDeviceSpace", ",", "DeviceInfoUtility: GetDeviceSpace failed!");
  const auto parts = engine::Split(space, ',');
  return {parts.begin(), parts.end()};
}

int64_t DeviceInfoUtility::GetFreeSpaceMB(bool isExternalStorage) const {
  return kUtilities.Ask("getFreeSpaceMB", int64_t{0}, "DeviceInfoUtility: GetFreeSpaceMB failed!",
                        isExternalStorage);
}

int64_t DeviceInfoUtility::GetTotalMemory() const {
  return Device::Current().memorySize;
}

int64_t DeviceInfoUtility::GetMemoryUsed() const {
  return kUtilities.Ask("getMemoryUsed", int64_t{0}, "DeviceInfoUtility: GetMemoryUsed failed!");
}

int64_t DeviceInfoUtility::GetAvailableMemory() const {
  // Without an answer GetMemoryUsed is 0, and the whole memory then counts as available.
  return GetTotalMemory() - GetMemoryUsed();
}

float DeviceInfoUtility::GetTotalReservedMemoryMB() const {
  constexpr int64_t kMegabyte = 1024 * 1024;
  return static_cast<float>(Device::UsedMemory() / kMegabyte);
}

// ---- how it does

void DeviceInfoUtility::StartCalculateFPS() {
  // A second task would write the same currentFps_, so a start while the handle is set does
  // nothing.
  if (calculateFpsFrameTask_) return;
  SceneObjectApi::BvStartFrameTask(calculateFpsFrameTask_, GlobalContext::Instance(), CalculateFPS());
}

void DeviceInfoUtility::StopCalculateFPS() {
  // currentFps_ isn't reset here, so the last measured rate stays readable.
  SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), calculateFpsFrameTask_);
}

// By the device's time: the game's stands still behind a film. A longer frame was an absence.
engine::FrameTask DeviceInfoUtility::CalculateFPS() {
  constexpr float kLongestFrame = 1.0f / 3;
  float time = 0;
  int count = 0;
  while (true) {
    if (time < 1) {
      // An absence of 5 seconds adds only a third of a second, so the rate can't come out below
      // about 3.
      time += std::min(engine::Time::RealDelta(), kLongestFrame);
      ++count;
    } else {
      // Here time is at least 1. With frames of 0.25 seconds four of them bring it to 1, and the
      // fifth writes 4 / 1 = 4 but is itself left out of both measurements.
      currentFps_ = static_cast<float>(count) / time;
      time = 0;
      count = 0;
    }
    co_await engine::NextFrame();
  }
}

}  // namespace framework

/*
 * Answers the game's small questions about the device, its storage, memory and running time. Some
 * answers are read afresh from the Device, the clock or the file system at each call, others are
 * constants; nothing is kept between calls.
 */
#include <filesystem>

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

using engine::Device;

constexpr int64_t kMegabyte = 1024 * 1024;

std::filesystem::space_info FindSpace() {
  std::error_code unknown;  // then everything is -1
  // Measures the volume that holds the data folder, not the whole machine. The overload with an
  // error code is used so that a failure doesn't throw into the game's call.
  return std::filesystem::space(engine::Folders::Data(), unknown);
}

}  // namespace

void AddUtilities() {
  AndroidBridge::Define("com.brimvel.corvex.utils.Utilities")
      .On("getAndroidId", [] { return Device::Id(); })
      .On("getAdvertisingId", [] { return "00000000-0000-0000-0000-000000000000"; })  // nobody is tracked
      .On("getLanguageCode", [] { return "en"; })
      .On("getDisplayCountry", [] { return "United States"; })
      .On("getRegion", [] { return Device::Current().Country(); })
      .On("getDeviceSpace",
          [] {
            const auto space = FindSpace();
            // Both numbers are in bytes, with the available ones first, whereas getFreeSpaceMB
            // gives whole megabytes, rounded down.
            return engine::Format("{0},{1}", space.available, space.capacity);
          })
      .On("getFreeSpaceMB", [](bool) { return static_cast<int64_t>(FindSpace().available) / kMegabyte; })
      .On("getMemoryUsed", [] { return Device::UsedMemory() / kMegabyte; })
      .On("getAppElapsedTime",
          [] { return static_cast<int64_t>(engine::Clock::RealTime().TotalMilliseconds()); })
      .On("getAndroidBrowser", [] { return "browser"; })
      .On("getRefreshRate", [] { return 60.0f; })
      .On("isPackageInstalled", [](const std::string& id) { return id == Device::Current().applicationId; });
}

}  // namespace platform

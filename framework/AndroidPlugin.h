#pragma once

#include <string_view>

#include "framework/BvDebug.h"
#include "platform/AndroidBridge.h"

namespace framework {

// One of the Android classes that the game calls. Where it is missing, or refuses, the caller goes on with a
// value of its own, and the log gets the caller's sentence.
//
//   constexpr AndroidPlugin kUtilities("com.brimvel.corvex.utils.Utilities");
//   kUtilities.Ask("getRegion", "US"s, "DeviceInfoUtility: GetRegion failed!")
class AndroidPlugin {
 public:
  constexpr explicit AndroidPlugin(std::string_view className) : className_(className) {}

  template <class T, class... Args>
  T Ask(std::string_view operation, T otherwise, std::string_view error, const Args&... arguments) const {
    try {
      if (const auto plugin = platform::AndroidBridge::FindClass(className_)) {
        return plugin->Call<T>(operation, arguments...);
      }
    } catch (const platform::AndroidError& refusal) {
      BvDebug::LogWarning(refusal.what());
    }
    BvDebug::LogError(error);
    return otherwise;
  }
  template <class... Args>
  void Tell(std::string_view operation, std::string_view error, const Args&... arguments) const {
    Ask(operation, engine::Value(), error, arguments...);
  }

 private:
  std::string_view className_;
};

}  // namespace framework

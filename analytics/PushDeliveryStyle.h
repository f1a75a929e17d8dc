#pragma once

#include <cstdint>
#include <string_view>

namespace analytics {

// How the player lets the device show notifications.
enum class PushDeliveryStyle : int32_t { Disabled = 0, Quietly = 1, Prominently = 2 };

struct PushDeliveryStyles {
  static constexpr std::string_view ToValue(PushDeliveryStyle style) {
    switch (style) {
      case PushDeliveryStyle::Prominently: return "Enabled (prominent)";
      case PushDeliveryStyle::Quietly: return "Enabled (delivered quietly)";
      default: return "Disabled";
    }
  }
};

}  // namespace analytics

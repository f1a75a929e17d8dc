#pragma once

#include "platform/AndroidAlerts.h"

namespace app {

// The device's alerts, where the device is a desktop and has none of its own.
class AlertWindow {
 public:
  static void Show(const platform::AndroidAlert& alert, platform::AndroidAlerts::Answer answer);
};

}  // namespace app

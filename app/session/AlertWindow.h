#pragma once

#include "platform/AndroidAlerts.h"

namespace app {

// The device's alerts, where the device is a desktop and has none of its own. Several come one after another:
// each darkens what lies behind it.
class AlertWindow {
 public:
  static void Show(const platform::AndroidAlert& alert, platform::AndroidAlerts::Answer answer);
  // Of the one that is to be seen, or "none".
  static std::string Message();
};

}  // namespace app

#pragma once

#include <functional>

#include "platform/AndroidObject.h"

namespace framework {

// What the device's alerts tell which button was pressed.
class AndroidAlertViewListenerProxy : public platform::AndroidObject {
 public:
  AndroidAlertViewListenerProxy() : AndroidObject("com.brimvel.corvex.alertview.AlertViewPluginListener") {
    On("OnAccept", [this] {
      if (onAcceptCallback) onAcceptCallback();
    });
    On("OnCancel", [this] {
      if (onCancelCallback) onCancelCallback();
    });
  }

  std::function<void()> onAcceptCallback;
  std::function<void()> onCancelCallback;
};

}  // namespace framework

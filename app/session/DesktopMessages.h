#pragma once

#include "platform/AndroidNotifications.h"

namespace app {

// The device's notifications as messages of the desktop, for a game that is minimised. One that is clicked
// brings it back.
class DesktopMessages {
 public:
  static void Show(const platform::AndroidNotification& notification, std::function<void()> tap);
  // Shows what is due, and looks whether the player has clicked a message. To be called while the game waits
  // for him.
  static void Step();
  // Whoever is back needs none of them any more.
  static void OnPauseChanged(bool isPaused);
};

}  // namespace app

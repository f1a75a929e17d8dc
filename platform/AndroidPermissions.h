#pragma once

namespace platform {

// What the player answers when the game asks for his storage, his microphone or to send him notifications.
class AndroidPermissions {
 public:
  // For this run; he allows it all until he is said to refuse.
  static void SetAllowed(bool isAllowed);
};

}  // namespace platform

#pragma once

namespace game {

// What the player shares from the settings. They are out of the way before.
class Sharing {
 public:
  static void SharePicture();
  static void RecordVideo();
  static void TellOfFailure();
};

}  // namespace game

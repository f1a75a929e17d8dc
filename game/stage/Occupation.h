#pragma once

namespace game {

// What the player wants to see through before the game offers him anything else. Each stands in the room that
// knows of it:
//
//   const Occupation paying{&IsPlayerPaying};
class Occupation {
 public:
  explicit Occupation(bool (*isOn)());

  static bool IsAny();
};

}  // namespace game

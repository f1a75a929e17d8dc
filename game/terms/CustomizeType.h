#pragma once

namespace game {

// What the player can change about his looks.
enum class CustomizeType {
  Hat = 0,
  Outfit = 1,
  Pet = 2,
  Invalid = 1000,
};

}  // namespace game

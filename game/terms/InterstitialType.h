#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// What brings an advertisement between two things that the player does.
enum class InterstitialType {
  Unlock = 0,
  Normal = 1,
};

}  // namespace game

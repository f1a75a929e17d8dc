#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class GachaBoxType {
  VideoBox = 0,
  WardrobeBox = 1,
  PetBox = 2,
};

}  // namespace game

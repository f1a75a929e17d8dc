#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class Difficulty {
  Easy = 0,
  Medium = 1,
  Hard = 2,
  Invalid = 999,
};
constexpr engine::EnumReach ReachOf(Difficulty) {
  return {.greatest = 2, .alone = {999}};
}

}  // namespace game

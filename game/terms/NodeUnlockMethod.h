#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class NodeUnlockMethod {
  Money = 0,
  Rv = 1,
  Energy = 2,
  Invalid = 999,
};
constexpr engine::EnumReach ReachOf(NodeUnlockMethod) {
  return {.greatest = 2, .alone = {999}};
}

}  // namespace game

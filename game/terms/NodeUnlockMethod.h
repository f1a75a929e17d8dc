#pragma once

namespace game {

enum class NodeUnlockMethod {
  Money = 0,
  Rv = 1,
  Energy = 2,
  Invalid = 999,
};

}  // namespace game

#pragma once

namespace game {

// Who gives way to whom: everybody who walks gets the next priority, from 0 to 99 and round again.
class NavAgentPriorityHandler {
 public:
  static int GetCurrentPriority();
};

}  // namespace game

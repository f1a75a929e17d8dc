/*
 * Hands out priorities from one counter that all callers share, so each call changes what the next
 * gets.
 */
#include "game/store/people/NavAgentPriorityHandler.h"

#include "engine/base/PerRun.h"

namespace game {

int NavAgentPriorityHandler::GetCurrentPriority() {
  static engine::PerRun<int> navAgentPriority;
  constexpr int kCount = 100;
  const int priority = *navAgentPriority;
  *navAgentPriority = (priority + 1) % kCount;
  return priority;
}

}  // namespace game

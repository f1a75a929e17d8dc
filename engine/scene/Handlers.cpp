/*
 * Turns facts about component methods into a list of names with their calls, and joins lists,
 * keeping the order and any repeated names.
 */
#include "engine/scene/Handlers.h"

namespace engine {

HandlerList detail::ListHandlers(std::initializer_list<HandlerFacts> handlers) {
  HandlerList list;
  list.reserve(handlers.size());
  for (const HandlerFacts& handler : handlers) list.push_back({MemberName(handler.function), handler.call});
  return list;
}

HandlerList operator+(HandlerList first, const HandlerList& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

}  // namespace engine

#pragma once

#include <vector>

#include "engine/base/Object.h"
#include "engine/base/OrderedMap.h"

namespace game {

class ResourceProcessor;

// Stations by a good, in the order in which they joined: whoever takes the first takes the one that has
// waited longest.
class ResourceProcessorManager {
 public:
  using Processors = std::vector<engine::Ref<ResourceProcessor>>;

  int GetAvailableCount(int itemId) const { return static_cast<int>(GetAvailableList(itemId).size()); }
  // It changes as stations come and go.
  const Processors& GetAvailableList(int itemId) const;

 protected:
  // False when it isn't there.
  bool Remove(int itemId, const ResourceProcessor& processor);

  engine::OrderedMap<int, Processors> dataMap;
};

}  // namespace game

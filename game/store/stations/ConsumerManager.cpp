#include "game/store/stations/ConsumerManager.h"

#include <algorithm>

#include "framework/BvDebug.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

void ConsumerManager::AddAvailable(ResourceProcessor& processor, int consumeItemId) {
  Processors& list = dataMap[consumeItemId];
  if (std::ranges::find(list, engine::Ref(&processor)) == list.end()) list.push_back(&processor);
}

void ConsumerManager::RemoveAvailable(ResourceProcessor& processor, int consumeItemId) {
  if (Remove(consumeItemId, processor)) return;
  framework::BvDebug::LogErrorFormat("ConsumerManager",
                                     "Remove: Can't find the resource type: name={0},consumeType={1}",
                                     processor.Owner().Name, consumeItemId);
}

}  // namespace game

#include "game/store/stations/ResourceProcessorManager.h"

#include "game/store/stations/ResourceProcessor.h"

namespace game {

const ResourceProcessorManager::Processors& ResourceProcessorManager::GetAvailableList(int itemId) const {
  static const Processors none;
  const Processors* list = dataMap.Find(itemId);
  return list ? *list : none;
}

bool ResourceProcessorManager::Remove(int itemId, const ResourceProcessor& processor) {
  Processors* list = dataMap.Find(itemId);
  if (!list) return false;
  std::erase_if(*list, [&](const auto& other) { return other.GetId() == processor.GetId(); });
  return true;
}

}  // namespace game

#include "game/store/stations/GoodsTaker.h"

#include "game/stage/Nearest.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"

namespace game {

ResourceProcessor* FindGoodsTaker(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  Shelf* shelf = stations->GetActiveShelf(itemId);
  if (shelf && shelf->GetAvailableConsumeItemNum() > 0) return shelf;
  for (const auto& machine : stations->GetActiveFoodProcessorAsConsumer(itemId)) {
    if (machine && machine->GetAvailableConsumeItemNum(itemId) > 0) return machine.Get();
  }
  return nullptr;
}

ResourceProcessor* FindGoodsSource(int itemId, const glm::vec3& from) {
  return FindNearest(ProducerManager::Instance().GetAvailableList(itemId), from,
                     [](const ResourceProcessor&) { return true; });
}

}  // namespace game

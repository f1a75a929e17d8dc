#include "game/store/stations/ResourceProcessorRegistry.h"

#include "framework/BvDebug.h"
#include "game/stage/Nearest.h"
#include "game/store/stations/ConsumerManager.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/TrashBin.h"

namespace game {

ResourceProcessorRegistry::ResourceProcessorRegistry() {
  ProducerManager::Instance().Clear();
  ConsumerManager::Instance().Clear();
}

void ResourceProcessorRegistry::AddShelf(Shelf& shelf) {
  if (activeShelves.Contains(shelf.ProduceItemId)) {
    framework::BvDebug::LogErrorFormat("ActiveShelves", "Type already added! Name: {0}", shelf.Owner().Name);
    return;
  }
  ConsumerManager::Instance().AddAvailable(shelf, shelf.ProduceItemId);
  activeShelves[shelf.ProduceItemId] = &shelf;
}

void ResourceProcessorRegistry::AddFoodProcessor(FoodProcessor& foodProcessor) {
  for (const int itemId : foodProcessor.GetConsumeTypes()) {
    ConsumerManager::Instance().AddAvailable(foodProcessor, itemId);
    activeFoodProcessorsAsConsumer[itemId].push_back(&foodProcessor);
  }
  if (foodProcessor.PredictItemNum() > 0) ProducerManager::Instance().AddAvailable(foodProcessor);
  activeFoodProcessors[foodProcessor.ProduceItemId].push_back(&foodProcessor);
  ProducerManager::Instance().AddUnlockType(foodProcessor.UnlockItemId);
}

void ResourceProcessorRegistry::AddNaturalProducer(NaturalProducer& naturalProducer) {
  if (naturalProducer.HasGoods() || naturalProducer.PredictItemNum() > 0)
    ProducerManager::Instance().AddAvailable(naturalProducer);
  ProducerManager::Instance().AddUnlockType(naturalProducer.UnlockItemId);
}

void ResourceProcessorRegistry::AddTrashBin(TrashBin& trashBin) {
  activeTrashBins.push_back(&trashBin);
}

TrashBin* ResourceProcessorRegistry::GetClosestTrashBin(const glm::vec3& position) const {
  return FindNearest(
      activeTrashBins, position, [](const TrashBin& bin) { return bin.Owner().IsActive(); },
      [](const TrashBin& bin) { return bin.GetWorkerPoint(-1); });
}

void ResourceProcessorRegistry::ClearData() {
  ProducerManager::Instance().Clear();
  ConsumerManager::Instance().Clear();
  activeFoodProcessors.clear();
  activeFoodProcessorsAsConsumer.clear();
  activeTrashBins.clear();
  activeShelves.clear();
}

}  // namespace game

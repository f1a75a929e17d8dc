#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace game {

class FoodProcessor;
class NaturalProducer;
class Shelf;
class TrashBin;

// The stations of a store by their goods. With a new one, the lists of producers and consumers begin anew,
// too.
class ResourceProcessorRegistry {
 public:
  using Shelves = engine::OrderedMap<int, engine::Ref<Shelf>>;
  using FoodProcessors = std::vector<engine::Ref<FoodProcessor>>;
  using FoodProcessorMap = engine::OrderedMap<int, FoodProcessors>;

  ResourceProcessorRegistry();

  // One for each good.
  void AddShelf(Shelf& shelf);
  void AddFoodProcessor(FoodProcessor& foodProcessor);
  void AddNaturalProducer(NaturalProducer& naturalProducer);
  void AddTrashBin(TrashBin& trashBin);

  const Shelves& ActiveShelves() const { return activeShelves; }
  const FoodProcessorMap& ActiveFoodProcessor() const { return activeFoodProcessors; }  // by what they make
  const FoodProcessorMap& ActiveFoodProcessorsAsConsumer() const {                      // by what they need
    return activeFoodProcessorsAsConsumer;
  }
  TrashBin* GetClosestTrashBin(const glm::vec3& position) const;

  void ClearData();

 private:
  Shelves activeShelves;
  FoodProcessorMap activeFoodProcessors;
  FoodProcessorMap activeFoodProcessorsAsConsumer;
  std::vector<engine::Ref<TrashBin>> activeTrashBins;
};

}  // namespace game

#pragma once

namespace game {

enum class ResourceProcessorType {
  Shelf = 0,
  FoodProcessor = 1,
  NaturalProducer = 2,
  TrashBin = 3,
  CarProducer = 4,
  FoodCounter = 5,
  DriveThru = 6,
  ItemBox = 7,
  TYPE_NUM = 8,
};

}  // namespace game

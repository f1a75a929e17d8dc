#include "game/tables/GameConfigTable.h"

#include "game/tables/Constant.h"

namespace game {
void GameConfigTable::Parse() {
  ValueTable::Parse();
  hrSystemEnableStoreList_.clear();
  for (const std::string_view number : engine::Split(HRSystemEnableStore(), ',')) {
    if (const auto store = engine::ParseNumber<int>(number)) {
      hrSystemEnableStoreList_.push_back(*store);
    } else {
      framework::BvDebug::LogErrorFormat("GameConfigTable", "HRSystemEnableStore: \"{0}\" is no store",
                                         number);
    }
  }
}

float GameConfigTable::PetMovementSpeedRatio() {
  return PlayerMovementSpeed() / Constant::CHARACTER_AND_PET_BASE_SPEED;
}
float GameConfigTable::CustomerMovementSpeedRatio() {
  return CustomerMovementSpeed() / Constant::CHARACTER_AND_PET_BASE_SPEED;
}
float GameConfigTable::WorkerMovementSpeedRatio() {
  return WorkerMovementSpeed() / Constant::CHARACTER_AND_PET_BASE_SPEED;
}

}  // namespace game

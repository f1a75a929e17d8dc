#include "game/tables/GameConfigTable.h"

#include "game/tables/Constant.h"
#include "game/terms/MapName.h"

namespace game {
namespace {

std::vector<int> ReadStores(const FlightConfigTable& table, const std::string& text) {
  std::vector<int> stores;
  for (const std::string_view number : engine::Split(text, ',')) {
    const auto store = engine::ParseNumber<int>(number);
    if (store && *store >= 1 && *store <= static_cast<int>(MapName::NumTypes)) {
      stores.push_back(*store);
    } else {
      table.LogError(GameConfigTable::HRSystemEnableStore.key, engine::Format("\"{0}\" is no store", number));
    }
  }
  return stores;
}

}  // namespace

void GameConfigTable::Parse() {
  ValueTable::Parse();
  hrSystemEnableStoreList_ = ReadStores(Reader(), HRSystemEnableStore());
  // Nobody could be hired in a store whose office is forgotten.
  if (hrSystemEnableStoreList_.empty())
    hrSystemEnableStoreList_ = ReadStores(Reader(), HRSystemEnableStore.Default());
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

#include "game/pass/BattlePassConfigTable.h"

#include "game/tables/ConfigDate.h"

namespace game {

engine::DateTime BattlePassConfigTable::BattlePassStartDate() {
  try {
    return ParseStringToDateTime(StartDate(), engine::DateTime::Max());
  } catch (const engine::ConversionError& failure) {
    Instance().Reader().LogError(StartDate.key, failure.what());
    return engine::DateTime::Max();
  }
}

int BattlePassConfigTable::GetEarnMedalsNum(BattlePassIncrementType type) {
  switch (type) {
    case BattlePassIncrementType::UNLOCK_NODE: return MedalsPerNode();
    case BattlePassIncrementType::CAR_PICK_UP: return MedalsPerPickup();
    case BattlePassIncrementType::HIRE_WORKER: return MedalsPerWorker();
    case BattlePassIncrementType::UNLOCK_STORE: return MedalsPerStore();
  }
  return 0;
}

int BattlePassConfigTable::GetQuestMedalsNum(Difficulty difficulty) {
  switch (difficulty) {
    case Difficulty::Easy: return EasyQuestReward();
    case Difficulty::Medium: return MediumQuestReward();
    case Difficulty::Hard: return HardQuestReward();
    case Difficulty::Invalid: break;
  }
  return 0;
}

}  // namespace game

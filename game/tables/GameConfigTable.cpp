#include "game/tables/GameConfigTable.h"

#include "game/save/PlayerPrefsProperties.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

bool IsReached(int nodesCompleted, int sessions) {
  return PlayerPrefsProperties::UserLevel() >= nodesCompleted &&
         PlayerPrefsProperties::SessionCount() >= sessions;
}

}  // namespace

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

bool GameConfigTable::CanStartUpgradeTutorial() {
  return IsReached(UpgradeTutorialRequiredNodesCompleted(), UpgradeTutorialSessionNum());
}
bool GameConfigTable::CanShowRateMe() {
  return IsReached(RateMeRequiredNodesCompleted(), RateMeSessionNum());
}
bool GameConfigTable::CanStartGachaTutorial() {
  return EnableFeatureTable::EnableGachaSystem() &&
         IsReached(GachaTutorialRequiredNodesCompleted(), GachaTutorialSessionNum());
}
bool GameConfigTable::CanShowLeaderborad() {
  return IsReached(LeaderboardRequiredNodesCompleted(), LeaderboardSessionNum());
}
bool GameConfigTable::CanShowDailySpin() {
  return IsReached(DailySpinRequiredNodesCompleted(), DailySpinSessionNum());
}
bool GameConfigTable::CanShowRollingOffer() {
  return IsReached(RollingOfferRequiredNodesCompleted(), RollingOfferSessionNum());
}
bool GameConfigTable::CanShowStarterPack() {
  return IsReached(StarterPackRequiredNodesCompleted(), StarterPackSessionNum());
}
bool GameConfigTable::CanShowDailyQuest() {
  return IsReached(DailyQuestRequiredNodesCompleted(), DailyQuestSessionNum());
}
bool GameConfigTable::CanStartBattlepassTutorial() {
  return EnableFeatureTable::EnableBattlePass() && CanShowDailyQuest();
}

}  // namespace game

// What the configuration asks of a player before he gets to see something: only his save knows how far he is.

#include "game/save/PlayerPrefsProperties.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

// Both limits are inclusive and both have to be met. With 5 nodes and 2 sessions asked for, level
// 5 in session 2 passes, while level 9 in session 1 does not.
bool IsReached(int nodesCompleted, int sessions) {
  return PlayerPrefsProperties::UserLevel() >= nodesCompleted &&
         PlayerPrefsProperties::SessionCount() >= sessions;
}

}  // namespace

bool GameConfigTable::CanStartUpgradeTutorial() {
  return IsReached(UpgradeTutorialRequiredNodesCompleted(), UpgradeTutorialSessionNum());
}
bool GameConfigTable::CanShowRateMe() {
  return IsReached(RateMeRequiredNodesCompleted(), RateMeSessionNum());
}
bool GameConfigTable::CanStartGachaTutorial() {
  // The switch is asked first: while it is off, no progress opens the tutorial.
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
  // Has no limits of its own: it takes those of the daily quest, so whoever moves those moves this
  // tutorial as well. The daily quest itself doesn't depend on the battle pass switch.
  return EnableFeatureTable::EnableBattlePass() && CanShowDailyQuest();
}

}  // namespace game

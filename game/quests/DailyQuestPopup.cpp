#include "game/quests/DailyQuestPopup.h"

#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/QuestEvents.h"
#include "game/save/LoginDay.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
// ---- when the game offers it by itself

namespace {

using Saved = PlayerPrefsProperties;

engine::FrameTask ShowQuests() {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::DailyQuest);
  co_await BasePopup::UntilClosed(PopUpType::DailyQuest);
}

bool AreQuestsDueAtArrival() {
  const DailyQuestManager* quests = DailyQuestManager::Instance();
  return !EnableFeatureTable::EnableRedDotNotificationSystem() && EnableFeatureTable::EnableDailyQuest() &&
         Saved::IsDailyQuestUnlocked() && quests && quests->IsInit() &&
         framework::ServerTimeHelper::Instance().IsServerTimeSynced() &&
         DailyQuestPopup::isFirstTimeShowing() && LoginDay::Today().isFirst;
}
const Offer questsAtArrival{OfferMoment::Arrival, 70, &AreQuestsDueAtArrival, &ShowQuests};

bool AreQuestsNew() {
  return EnableFeatureTable::EnableDailyQuest() && GameConfigTable::CanShowDailyQuest() &&
         !Saved::IsDailyQuestUnlocked() && !SceneLoader::IsLiveEventLevel() &&
         framework::ServerTimeHelper::Instance().IsServerTimeSynced();
}
engine::FrameTask UnlockQuests() {
  Saved::IsDailyQuestUnlocked.Set(true);
  if (auto* quests = DailyQuestManager::Instance()) quests->Init();
  SideMenu::Refresh();
  if (EnableFeatureTable::EnableBattlePass()) framework::EventCenter::PostEvent<OnBattlepassUnlock>();
  co_await ShowQuests();
}
const Offer questsAfterPurchase{OfferMoment::Purchase, 80, &AreQuestsNew, &UnlockQuests};

}  // namespace

}  // namespace game

/*
 * Carries what happens in the store and around the quests from those who post it to whoever has
 * registered with the EventCenter. Plain events only say that something happened; those with data
 * bring the amounts or choices along.
 */
#pragma once

#include <string>

#include "framework/Event.h"
#include "game/terms/UpgradeCategory.h"

namespace game {

struct OnProductMade : framework::IEvent {};
struct OnDailyQuestInit : framework::IEvent {};
struct OnDailyQuestRefresh : framework::IEvent {};
struct OnClaimDailyQuestCompleteReward : framework::IEvent {};
struct OnOpenDailyQuestPopup : framework::IEvent {};
struct OnBattlepassUnlock : framework::IEvent {};

struct OnClickDailyQuestButtonEvent : framework::IEventWithData {
  std::string PlayerChoice;
};

// True hides the open popup and false brings it back, so an event posted with its default shows
// it.
struct HideDailyQuestPopupEvent : framework::IEventWithData {
  bool IsHide = false;
};

struct OnDailyQuestProgressUpdate : framework::IEventWithData {
  int TaskIndex = 0;
  int CurrProgress = 0;
};

struct OnCustomerPayEvent : framework::IEventWithData {
  int PaidMoney = 0;
  int ItemNum = 0;
};

struct OnCollectCashRegisterMoney : framework::IEventWithData {
  int CollectedMoney = 0;
};

struct OnStockShelves : framework::IEventWithData {
  int StockingNum = 0;
};

struct OnUpgradeEvent : framework::IEventWithData {
  UpgradeCategory Category{};
};

}  // namespace game

#pragma once

#include <string>

#include "framework/Event.h"
#include "game/terms/Difficulty.h"

namespace game {

struct OnDailyQuestInit : framework::IEvent {};
struct OnDailyQuestRefresh : framework::IEvent {};
struct OnClaimDailyQuestCompleteReward : framework::IEvent {};
struct OnOpenDailyQuestPopup : framework::IEvent {};
struct OnBattlepassUnlock : framework::IEvent {};

struct OnClickDailyQuestButtonEvent : framework::IEventWithData {
  std::string PlayerChoice;
};

struct HideDailyQuestPopupEvent : framework::IEventWithData {
  bool IsHide = false;
};

struct OnDailyQuestProgressUpdate : framework::IEventWithData {
  int TaskIndex = 0;
  int CurrProgress = 0;
};

struct OnClaimDailyQuestTaskReward : framework::IEventWithData {
  game::Difficulty Difficulty{};
};

}  // namespace game

#pragma once

#include <string>

#include "framework/Event.h"
#include "game/terms/UnlockType.h"
#include "game/terms/UpgradeCategory.h"

namespace game {

struct OnInGameSpendCashEvent : framework::IEvent {};
struct UpdateStoreProgressEvent : framework::IEvent {};
struct OnFirstUpgrade : framework::IEvent {};
struct CheckIfChangeTargetPlotEvent : framework::IEvent {};
struct OnUpdateExpansionNumEvent : framework::IEvent {};
struct OnUnlockBoostsEvent : framework::IEvent {};
struct OnUnlockAtmEvent : framework::IEvent {};
struct OnMeetWorkerBoostRequirement : framework::IEvent {};
struct OnMenuSpendCashEvent : framework::IEvent {};
struct OnUpgradeTutorialEnd : framework::IEvent {};
struct OnHireWorkerEvent : framework::IEvent {};
struct OnInsufficientCashEvent : framework::IEvent {};
struct OnRemodelStartEvent : framework::IEvent {};
struct OnRemodelCompleteEvent : framework::IEvent {};

struct OnBuyNodeWithData : framework::IEventWithData {
  std::string Key;
};

struct OnContructionNodeEndEvent : framework::IEventWithData {
  std::string NodeKey;
};

}  // namespace game

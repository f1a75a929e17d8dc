#pragma once

#include "framework/Event.h"
#include "game/terms/RvBoosterType.h"

namespace game {

struct OnGetBoostRewardInStore : framework::IEventWithData {
  RvBoosterType Type{};
};

struct SetRvBoostVisibleEvent : framework::IEventWithData {
  RvBoosterType Type{};
  bool IsVisible = false;
};

struct OnRvOverstockTimerUpdated : framework::IEventWithData {
  int ItemTypeId = 0;
  engine::TimeSpan RemainTimeSpan;
};

struct OnATMStatusUpdateEvent : framework::IEventWithData {
  bool IsActive = false;
};

}  // namespace game

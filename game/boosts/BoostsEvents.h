#pragma once

#include "framework/Event.h"
#include "game/terms/RvBoosterType.h"

namespace game {

// Something to be had lies on the floor.
struct OnBoostAppearedEvent : framework::IEvent {};
// The player stands at a machine that is about to pay.
struct OnAtmCountDownEvent : framework::IEvent {};
struct OnAtmRewardMoneyUpdated : framework::IEvent {};
// The shelf that was paid for is full, and stays so.
struct OnOverstockDeliveredEvent : framework::IEvent {};

struct OnGetBoostRewardInStore : framework::IEventWithData {
  RvBoosterType Type{};
};

struct OnATMStatusUpdateEvent : framework::IEventWithData {
  bool IsActive = false;
};

}  // namespace game

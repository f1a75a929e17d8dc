#pragma once

#include "framework/Event.h"
#include "game/terms/RvBoosterType.h"

namespace game {

enum class MapName : int;

struct OnMapUpgradeConfigInitEvent : framework::IEvent {};
struct OnAnimalMachineConfigInitEvent : framework::IEvent {};
struct OnPlayerUpgradeConfigInitEvent : framework::IEvent {};
struct UpdateWorkerBuffEvent : framework::IEvent {};
struct OnCustomerBoostEnd : framework::IEvent {};
struct OnBoostActivatedEvent : framework::IEvent {};
struct UpdateStackEvent : framework::IEvent {};
struct UpdatePickUpRangeEvent : framework::IEvent {};
struct UpdateCustomerNumEvent : framework::IEvent {};
struct UpdateIncomeEvent : framework::IEvent {};
struct UpdateCarDeliveryIncomeEvent : framework::IEvent {};

struct OnSpeedBoostUpdateEvent : framework::IEventWithData {
  bool IsActive = false;
};

// The player gets on his board, or off it.
struct OnHoverboardEvent : framework::IEventWithData {
  bool IsRidden = false;
};

// Also when one that runs already goes on for longer.
struct OnBoostBegunEvent : framework::IEventWithData {
  RvBoosterType Type{};
};

// A shelf of the current store can be emptied again.
struct OnRvOverstockEnd : framework::IEventWithData {
  int ItemTypeId = 0;
};

struct OnCollectIdleIncome : framework::IEventWithData {
  game::MapName MapName{};
};

}  // namespace game

#pragma once

#include "framework/Event.h"
#include "game/terms/MapName.h"

namespace game {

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

struct OnCollectIdleIncome : framework::IEventWithData {
  game::MapName MapName{};
};

}  // namespace game

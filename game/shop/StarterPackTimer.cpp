#include "game/shop/StarterPackTimer.h"

#include "framework/EventCenter.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/StarterPackOffer.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<StarterPackTimer> registeredStarterPackTimer;

}  // namespace

void StarterPackTimer::OnEnabled() {
  EventCenter::RegisterEvent<UpdateStarterPackExpireTimeEvent, &StarterPackTimer::ShowTimeLeft>(this);
  ShowTimeLeft();
}

void StarterPackTimer::OnDisabled() {
  EventCenter::UnregisterEvent<UpdateStarterPackExpireTimeEvent, &StarterPackTimer::ShowTimeLeft>(this);
}

void StarterPackTimer::ShowTimeLeft() {
  TimeLeft::Put(*text, StarterPackOffer::TimeLeft());
}

}  // namespace game

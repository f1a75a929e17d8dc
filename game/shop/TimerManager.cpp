#include "game/shop/TimerManager.h"

#include "framework/EventCenter.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/StarterPackOffer.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<TimerManager> registeredTimerManager;

}  // namespace

void TimerManager::OnEnabled() {
  StartTask(watching_, Watch());
}

void TimerManager::OnStarterPackUnlock() {
  StarterPackOffer::Begin();
  StopTask(watching_);
  StartTask(watching_, Watch());
}

engine::FrameTask TimerManager::Watch() {
  for (; StarterPackOffer::IsRunning(); co_await engine::RealSeconds(1)) {
    EventCenter::PostEvent<UpdateStarterPackExpireTimeEvent>();
  }
  const bool hasBegun = PlayerPrefsProperties::StarterPackExpireTime() != engine::DateTime::Min();
  if (!hasBegun || PlayerPrefsProperties::StarterPackIsPurchased() ||
      PlayerPrefsProperties::StarterPackHasExpired())
    co_return;
  PlayerPrefsProperties::StarterPackHasExpired.Set(true);
  EventCenter::PostEvent<OnStarterPackExpiredEvent>();
}

}  // namespace game

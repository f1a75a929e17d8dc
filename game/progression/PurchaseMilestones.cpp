#include "game/progression/PurchaseMilestones.h"

#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/services/RateMeHelper.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/tables/GameConfigTable.h"

namespace game {

void PurchaseMilestones::Reach(const std::string& key) {
  using Config = GameConfigTable;

  RateMeHelper::Instance().AddRateMeCounter();
  if (key == AdConfigTable::RvUnlockPlot()) framework::EventCenter::PostEvent<OnUnlockBoostsEvent>();
  if (key == AdConfigTable::AtmUnlockPlot()) framework::EventCenter::PostEvent<OnUnlockAtmEvent>();
  if (auto* cars = CarDeliveryManager::Instance()) cars->CheckIfUnlockCarDelivery(key);
  if (key == Config::LiveEventUnlockNode()) LiveEventManager::Instance().CheckIfInit();
}

}  // namespace game

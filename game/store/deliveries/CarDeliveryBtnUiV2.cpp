#include "game/store/deliveries/CarDeliveryBtnUiV2.h"

#include "framework/EventCenter.h"
#include "game/stage/SceneLoader.h"
#include "game/store/StoreEvents.h"
#include "game/store/deliveries/CarDeliveryManager.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryBtnUiV2> registeredCarDeliveryBtnUiV2;

}  // namespace

void CarDeliveryBtnUiV2::OnCreated() {
  framework::EventCenter::RegisterEvent<OnCarDeliveryTimerUpdate, &CarDeliveryBtnUiV2::UpdateUi>(this);
}

void CarDeliveryBtnUiV2::UpdateUi() {
  const auto* cars = CarDeliveryManager::Instance();
  const auto* order = cars ? cars->CurrentCarDeliveryNeeds() : nullptr;
  if (!order) return;
  UpdateTimerText(cars->GetCarExitTimerText(-1));
  ShowOrder(*order);
  normalCashUi->SetActive(!SceneLoader::IsLiveEventLevel());
  liveEventCashUi->SetActive(SceneLoader::IsLiveEventLevel());
}

}  // namespace game

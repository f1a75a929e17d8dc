#include "game/store/deliveries/CarDeliveryBtnUiV2.h"

#include "game/stage/SceneLoader.h"
#include "game/store/deliveries/CarDeliveryManager.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryBtnUiV2> registeredCarDeliveryBtnUiV2;

}  // namespace

void CarDeliveryBtnUiV2::UpdateUi() {
  const auto* order = CarDeliveryManager::Instance()->CurrentCarDeliveryNeeds();
  if (!order) return;
  ShowOrder(*order);
  normalCashUi->SetActive(!SceneLoader::IsLiveEventLevel());
  liveEventCashUi->SetActive(SceneLoader::IsLiveEventLevel());
}

}  // namespace game

/*
 * Fills the button from the current car order, then shows one of two cash objects, by whether this
 * is a live event level. Without an order it stays as it was.
 */
#include "game/store/CarDeliveryBtnUiV2.h"

#include "game/shell/SceneLoader.h"
#include "game/store/CarDeliveryManager.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryBtnUiV2> registered;

}  // namespace

void CarDeliveryBtnUiV2::UpdateUi() {
  const auto* order = CarDeliveryManager::Instance()->CurrentCarDeliveryNeeds();
  if (!order) return;
  ShowOrder(*order);
  normalCashUi->SetActive(!SceneLoader::IsLiveEventLevel());
  liveEventCashUi->SetActive(SceneLoader::IsLiveEventLevel());
}

}  // namespace game

/*
 * Introduces car deliveries once for each map. A task waits for the car to come into sight, turns
 * the camera to it, opens the order when the car has an exit time and leaves time to read. After
 * that it keeps pointing to goods or to the car until the order is complete or another car is the
 * current one. The task shares ownership of the delivery, but the model can go at any pause, so it
 * is tested again after waiting.
 */
#include "game/store/deliveries/FirstCar.h"

#include <algorithm>

#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/deliveries/CarDeliveryUIView.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {
namespace {

constexpr double kSecondsToRead = 7;
constexpr double kSecondsBetweenLooks = 0.4;

bool IsOrderShown() {
  const UIManager* interface = UIManager::Instance();
  const CarDeliveryUIView* popup = interface ? interface->GetCarDeliveryUIView() : nullptr;
  // Having no popup counts as shown, or ShowAndLead would wait for one that may not come.
  return !popup || popup->IsShown();
}

}  // namespace

void FirstCar::Introduce(const std::shared_ptr<CarDelivery>& car) const {
  SaveDataManager& player = SaveDataManager::Instance();
  if (player.IsCarDeliveryCameraPanDone(PlayerPrefsProperties::CurrentMap())) return;
  // Marked before the task starts, so the next car does not begin it again even if this one is cut
  // short.
  player.OnCarDeliveryCameraPanDone();
  cars_.StartTask(ShowAndLead(car));
}

// Whoever looks at the road too early sees an empty place on the way back.
bool FirstCar::IsComing(const CarDelivery& car) const {
  constexpr float kInSight = 7.5f;
  const glm::vec3 place = cars_.CarWaitPoint()->Position();
  // Ends at 7.5 from the waiting point, and also when the model is gone or the exit time is set,
  // so the wait cannot hang on a lost car.
  return car.ModelController && car.CarExitTime == 0 &&
         glm::distance(car.ModelController->Owner().Position(), place) > kInSight;
}

bool FirstCar::IsWaitingForGoods(const CarDelivery& car) const {
  return cars_.currentCarDelivery().get() == &car && car.ModelController && !car.Needs.IsCompleted();
}

// What he can buy comes before what the car still wants.
void FirstCar::Lead(const CarDelivery& car) const {
  auto* player = MainPlayerController::Instance();
  if (!player || player->isAIEnable) return;
  if (car.Needs.IsAnyCarried()) return cars_.LeadToCar();
  // Someone who carries other things, or already follows an arrow, is left alone.
  if (player->GetInHandItemNum() > 0 || player->TargetGuideArrowRenderer()) return;
  // Finds a need because IsWaitingForGoods has just ruled out a complete order, with no pause in
  // between. Call Lead only after that test.
  const auto need = std::ranges::find_if_not(car.Needs.deliveryNeeds, &CustomerNeed::IsFulfilled);
  const ResourceProcessor* source = FindGoodsSource(need->ResourceId, player->Owner().Position());
  if (source) player->HintAt(source->Owner());
}

engine::FrameTask FirstCar::ShowAndLead(std::shared_ptr<CarDelivery> car) const {
  while (IsComing(*car)) co_await engine::NextFrame();
  if (!car->ModelController) co_return;
  if (auto* pans = CameraPanManager::Instance()) {
    pans->SetUpCameraEvent(&car->ModelController->Owner(), CarDeliveryConfigTable::EventCameraStayTime(), {});
  }
  while (car->CarExitTime == 0) co_await engine::NextFrame();

  // It lies over a third of the store: who has read it and goes on working finds it again in the menu.
  CarDeliveryManager::ShowCarDeliveryUI(true);
  cars_.LeadToCar();
  while (!IsOrderShown()) co_await engine::NextFrame();
  co_await engine::Seconds(kSecondsToRead);
  const bool isAtWork = car->ModelController && !car->ModelController->IsPlayerThere;
  // The popup stays open for a player who stands at the car, and for a complete order, whose money
  // can be claimed there.
  if (isAtWork && !car->Needs.IsCompleted()) CarDeliveryManager::ShowCarDeliveryUI(false);

  while (IsWaitingForGoods(*car)) {
    Lead(*car);
    // The hint is chosen anew after each pause, so it changes from the goods to the car soon after
    // the player picks something up.
    co_await engine::Seconds(kSecondsBetweenLooks);
  }
}

}  // namespace game

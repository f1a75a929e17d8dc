#include "game/store/deliveries/OrderGuide.h"

#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Offers.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/deliveries/CarDeliveryUIView.h"
#include "game/store/player/ErrandList.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"

namespace game {
namespace {

constexpr double kSecondsToRead = 7;
constexpr double kSecondsBetweenLooks = 0.4;
constexpr double kLongestSearch = 25;  // for goods, of somebody who has asked where they are

bool IsOrderShown() {
  const UIManager* interface = UIManager::Instance();
  const CarDeliveryUIView* popup = interface ? interface->GetCarDeliveryUIView() : nullptr;
  return !popup || popup->IsShown();
}

// A ride of the view would take an open list from his hands, and him away from what he has just bought.
engine::FrameTask UntilNothingIsRead() {
  constexpr float kSecondsToSee = 2;
  do {
    co_await Offers::UntilPlayerIsFree(kSecondsToSee);
  } while (BasePopup::IsAnyPopupOpened());
}

// Nor is anybody turned round who goes to buy the next thing.
engine::FrameTask UntilNoPadCalls() {
  constexpr double kLongest = 8;
  const double end = engine::Time::Now() + kLongest;
  const auto isCalled = [] {
    const MainPlayerController* player = MainPlayerController::Instance();
    return player && player->TargetGuideArrowRenderer() && !player->PlaceShownByArrow();
  };
  while (isCalled() && engine::Time::Now() < end) co_await engine::NextFrame();
}

}  // namespace

void OrderGuide::Introduce(const std::shared_ptr<CarDelivery>& car) {
  SaveDataManager& player = SaveDataManager::Instance();
  if (player.IsCarDeliveryCameraPanDone(PlayerPrefsProperties::CurrentMap())) return;
  player.OnCarDeliveryCameraPanDone();
  cars_.StartTask(ShowAndLead(car));
}

void OrderGuide::Lead(const std::shared_ptr<CarDelivery>& car) {
  engine::Component::StopTask(search_);  // he may ask again meanwhile
  engine::Component::StopTask(reading_);
  if (!car) return;
  hasAsked_ = true;
  cars_.StartTask(search_, LeadForAWhile(car));
  cars_.StartTask(reading_, LetRead(car));
}

void OrderGuide::Forget(const CarDelivery& car) {
  auto* player = MainPlayerController::Instance();
  if (player && car.ModelController) player->Forget(car.ModelController->Owner());
}

// Whoever looks at the road too early sees an empty place on the way back.
bool OrderGuide::IsComing(const CarDelivery& car) const {
  constexpr float kInSight = 7.5f;
  const glm::vec3 place = cars_.CarWaitPoint()->Position();
  return car.ModelController && car.CarExitTime == 0 &&
         glm::distance(car.ModelController->Owner().Position(), place) > kInSight;
}

bool OrderGuide::IsWaitingForGoods(const CarDelivery& car) const {
  return cars_.currentCarDelivery().get() == &car && car.ModelController && !car.Needs.IsCompleted();
}

// For somebody who hasn't asked to fetch something yet, or to bring it.
bool OrderGuide::IsTimeEnough(const CarDelivery& car) {
  constexpr double kSecondsToFetch = 12;
  constexpr double kSecondsToBring = 4;
  const double seconds = car.CarExitTime - engine::Time::Now();
  return seconds > (car.Needs.IsAnyCarried() ? kSecondsToBring : kSecondsToFetch);
}

void OrderGuide::Point(const CarDelivery& car, bool isAsked) {
  auto* player = MainPlayerController::Instance();
  if (!player || player->isAIEnable || !car.ModelController) return;
  Wish wish{.place = &car.ModelController->Owner(), .isAsked = isAsked};
  for (const CustomerNeed& need : car.Needs.deliveryNeeds) {
    wish.goods.insert(wish.goods.end(), need.NeedResourcesAmount, need.ResourceId);
  }
  wish.end = engine::Time::Now() + 2 * kSecondsBetweenLooks;
  player->Want(wish);
}

engine::FrameTask OrderGuide::LeadForAWhile(std::shared_ptr<CarDelivery> car) const {
  const double end = engine::Time::Now() + kLongestSearch;
  while (IsWaitingForGoods(*car) && (engine::Time::Now() < end || car->Needs.IsAnyCarried())) {
    Point(*car, true);
    co_await engine::Seconds(kSecondsBetweenLooks);
  }
}

// It lies over a third of the store: who has read it and goes on working finds it again in the menu.
engine::FrameTask OrderGuide::LetRead(std::shared_ptr<CarDelivery> car) {
  while (!IsOrderShown()) co_await engine::NextFrame();
  co_await engine::Seconds(kSecondsToRead);
  FoldAway(*car);
}

void OrderGuide::FoldAway(const CarDelivery& car) {
  const bool isAtWork = car.ModelController && !car.ModelController->IsPlayerThere;
  if (isAtWork && !car.Needs.IsCompleted()) CarDeliveryManager::ShowCarDeliveryUI(false);
}

// Whoever never stands still is shown it on his way, or the car would wait for minutes.
engine::FrameTask OrderGuide::UntilItMayBeShown() const {
  constexpr double kPatience = 15;
  const double end = engine::Time::Now() + kPatience;
  engine::TaskHandle calm;
  cars_.StartTask(calm, UntilNothingIsRead());
  co_await engine::Until([&] { return !calm || engine::Time::Now() > end; });
  engine::Component::StopTask(calm);
  co_await UntilNoPadCalls();
  co_await Offers::UntilPlayerIsFree(0, true);
}

// Until the view is back with him, or he goes on.
engine::FrameTask OrderGuide::RideTo(std::shared_ptr<CarDelivery> car) {
  auto* pans = CameraPanManager::Instance();
  if (!pans) co_return;
  pans->SetUpCameraEvent(&car->ModelController->Owner(), CarDeliveryConfigTable::EventCameraStayTime(), {});
  while (car->ModelController && pans->IsAbout(car->ModelController->Owner())) co_await engine::NextFrame();
}

// Nobody has asked for it, so it is only there for whoever stays to read it. The car shows what it wants,
// too.
engine::FrameTask OrderGuide::ShowToWhoeverStays(std::shared_ptr<CarDelivery> car) {
  constexpr double kSecondsToGoOn = 0.5;
  co_await GameJoystick::UntilHeld(kSecondsToGoOn);
  if (GameJoystick::IsHeld() || !IsWaitingForGoods(*car)) co_return;
  CarDeliveryManager::ShowCarDeliveryUI(true);
  while (!IsOrderShown() && !GameJoystick::IsHeld()) co_await engine::NextFrame();
  co_await GameJoystick::UntilHeld(kSecondsToRead);
  FoldAway(*car);
}

engine::FrameTask OrderGuide::Show(std::shared_ptr<CarDelivery> car) {
  co_await RideTo(car);
  const double hasSeenIt = engine::Time::Now();
  while (car->CarExitTime == 0) co_await engine::NextFrame();
  co_await UntilNoPadCalls();
  if (hasAsked_) co_return;
  Point(*car, !PlayerStay::HasSteppedSince(hasSeenIt));  // who has gone on first does what he is about to
  co_await ShowToWhoeverStays(car);
}

engine::FrameTask OrderGuide::ShowAndLead(std::shared_ptr<CarDelivery> car) {
  while (IsComing(*car)) co_await engine::NextFrame();
  co_await UntilItMayBeShown();
  if (!car->ModelController) co_return;
  if (!hasAsked_) co_await Show(car);
  while (IsWaitingForGoods(*car)) {
    if (IsTimeEnough(*car)) Point(*car, false);
    co_await engine::Seconds(kSecondsBetweenLooks);
  }
}

}  // namespace game

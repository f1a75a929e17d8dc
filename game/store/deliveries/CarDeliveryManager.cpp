#include "game/store/deliveries/CarDeliveryManager.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/pass/PassEvents.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/StoreManager.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/deliveries/CarDeliveryMenu.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/deliveries/CarDeliveryUIView.h"
#include "game/store/goods/ItemStock.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Pet.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using Config = CarDeliveryConfigTable;
using framework::EventCenter;

const engine::Registered<CarDeliveryManager> registeredCarDeliveryManager;

constexpr int kLastCall = 25;  // seconds before it leaves

engine::PerRun<bool> isPopupReady;

bool AreTrucks() {
  return EnableFeatureTable::EnableTruckUpdate();
}

// That of the store's deliveries; empty when there are none.
std::string UnlockNodeKey() {
  const auto* key = Config::UnlockNodeKeys().Find(PlayerPrefsProperties::CurrentMap());
  return key ? *key : "";
}

CarDeliveryUIView* Popup() {
  const UIManager* interface = UIManager::Instance();
  return interface ? interface->GetCarDeliveryUIView() : nullptr;
}

}  // namespace

engine::FieldList<CarDeliveryManager> CarDeliveryManager::Fields() {
  using C = CarDeliveryManager;
  return engine::Fields<&C::carRef, &C::moneyTableRef, &C::parkingAreaRef, &C::tableTransform,
                        &C::carEnterPoint, &C::carWaitPoint, &C::carExitPoint, &C::carOffset,
                        &C::enableCheckPlayerInsideParkingArea>();
}

// ---- what is there

CarDeliveryManager::Car CarDeliveryManager::GetCarDelivery(int position) const {
  const auto place = static_cast<size_t>(std::max(0, position));
  return place < carDeliveryArr.size() ? carDeliveryArr[place] : nullptr;
}

const CarDeliveryNeeds* CarDeliveryManager::CurrentCarDeliveryNeeds() const {
  return carDeliveryArr.empty() ? nullptr : &carDeliveryArr.front()->Needs;
}

bool CarDeliveryManager::IsCurrentCarDeliveryVisible() const {
  return !carDeliveryArr.empty() && carDeliveryArr.front()->IsVisible;
}

bool CarDeliveryManager::IsCompleted(int position) const {
  const Car car = GetCarDelivery(position);
  return car && car->Needs.IsCompleted();
}

int CarDeliveryManager::GetDeliveryValue(int position) const {
  const Car car = GetCarDelivery(position);
  return car ? car->Needs.GetValue() : 0;
}

std::string CarDeliveryManager::GetCarExitTimerText(int slot) const {
  const Car car = GetCarDelivery(slot);
  return car ? car->CarExitTimerText : "";
}

bool CarDeliveryManager::IsCurrentCarInHurry() const {
  return !carDeliveryArr.empty() && carDeliveryArr.front()->IsInHurry;
}

void CarDeliveryManager::SetIsVisible(int carPosition, bool isCarVisible) {
  if (carPosition < 0 || carPosition >= static_cast<int>(slotNum_)) {
    return framework::BvDebug::LogErrorFormat("CarDeliveryManager", "No cardelivery in position: {0}",
                                              carPosition);
  }
  const Car car = GetCarDelivery(carPosition);
  if (!car) return;
  car->IsVisible = isCarVisible;
  if (carPosition == 0) ShowCarDeliveryButton(!isCarVisible);
}

bool CarDeliveryManager::popupHasBeenOpened() {
  return *isPopupReady;
}
void CarDeliveryManager::SetPopupHasBeenOpened(bool hasBeenOpened) {
  *isPopupReady = hasBeenOpened;
}

// ---- what the interface shows

void CarDeliveryManager::ShowCarDeliveryUI(bool isShown) {
  if (UIManager* interface = UIManager::Instance()) interface->ShowCarDeliveryUI(isShown);
}

void CarDeliveryManager::ShowCarDeliveryButton(bool isShown, bool onlyTimer) {
  CarDeliveryMenu::Show(isShown, onlyTimer);
}

// ---- the place

void CarDeliveryManager::OnStart() {
  engine::Facts::Add("cars", *this, [this] { return std::to_string(carDeliveryArr.size()); });
  engine::Facts::Add("order", *this, [this] {
    const auto* order = CurrentCarDeliveryNeeds();
    return order ? order->ToText() : "none";
  });
  EventCenter::RegisterEvent<UpdateFullScreenVisibleEvent, &CarDeliveryManager::OnFullScreenVisible>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CarDeliveryManager::OnEnterOverWorld>(this);
  EventCenter::RegisterEvent<OnGoodsOfferedEvent, &CarDeliveryManager::OnGoodsOffered>(this);
  slotNum_ = AreTrucks() ? static_cast<size_t>(std::max(1, Config::MaxTruckNum())) : 1;
  if (auto* store = StoreManager::Instance()) {
    store->WaitUntilInitialized(engine::Callback<>::To<&CarDeliveryManager::OnStoreReady>(this));
  }
}

void CarDeliveryManager::OnFullScreenVisible(UpdateFullScreenVisibleEvent& event) {
  isFullScreen = event.IsVisible;
}

void CarDeliveryManager::OnEnterOverWorld() {
  StopAllTasks();
  if (UIManager* interface = UIManager::Instance()) interface->ReturnCarDeliveryUi();
  ReleaseCar();
  ground_.Clear();
}

// ---- when cars come

void CarDeliveryManager::OnStoreReady() {
  if (CheckSendCarDeliveryRequirements()) Open();
}

bool CarDeliveryManager::CheckSendCarDeliveryRequirements() const {
  const std::string key = UnlockNodeKey();
  const auto node = key.empty() ? nullptr : MapUnlockConfigTable::Instance().TryGetUnlockConfigData(key);
  return node && node->CheckAllRequirements();
}

void CarDeliveryManager::CheckIfUnlockCarDelivery(const std::string& nodeKey) {
  if (!nodeKey.empty() && nodeKey == UnlockNodeKey()) Open();
}

void CarDeliveryManager::Open() {
  StartCarEnterTimer();
  ground_.Furnish(static_cast<int>(slotNum_));
}

void CarDeliveryManager::StartCarEnterTimer() {
  StopTask(carEnterFrameTask);
  StartTask(carEnterFrameTask, CarEnterLater());
}

engine::FrameTask CarDeliveryManager::CarEnterLater() {
  co_await engine::Seconds(Config::WaitTimeToCarEnter());
  while (BasePopup::IsAnyPopupOpened() || isFullScreen) co_await engine::Seconds(1);
  SendCarDelivery();
}

void CarDeliveryManager::SendCarDeliveryImmediate() {
  StopTask(carEnterFrameTask);
  SendCarDelivery();
}

void CarDeliveryManager::SendCarDelivery() {
  if (carDeliveryArr.size() + promisedNum_ >= slotNum_) return;
  SetPopupHasBeenOpened(false);
  ++promisedNum_;
  const auto fail = [this] {
    --promisedNum_;
    StartCarEnterTimer();
  };
  AddressableLoadManager::Instance().LoadSceneObject(
      carRef, {this, [this](const engine::Template& car) { PlaceCar(car); }, fail});
}

void CarDeliveryManager::PlaceCar(const engine::Template& car) {
  if (promisedNum_ == 0) return;  // the store was left meanwhile
  engine::SceneObject& copy = car->Copy(carEnterPoint.Get());
  auto* model = copy.Find<CarDeliveryModelController>();
  --promisedNum_;
  if (!model) return copy.Destroy();
  const auto delivery = std::make_shared<CarDelivery>();
  delivery->Needs = AreTrucks() ? CarDeliveryNeeds::GenerateRandomCarDeliveryNeedsV2()
                                : CarDeliveryNeeds::GenerateRandomCarDeliveryNeeds();
  delivery->ModelController = model;
  carDeliveryArr.push_back(delivery);
  DriveToPlace(delivery, static_cast<int>(carDeliveryArr.size()) - 1);
  EventCenter::PostEvent<OnCarComesEvent>();
  if (!AreTrucks()) {
    if (UIManager* interface = UIManager::Instance()) interface->InitCarDeliveryUi({});
    guide_.Introduce(delivery);
  } else if (carDeliveryArr.size() < slotNum_) {
    StartCarEnterTimer();
  }
}

// ---- at its place

void CarDeliveryManager::DriveToPlace(const Car& car, int place) {
  car->ModelController->SetPosition(place);
  car->ModelController->Move(ground_.PlaceOf(place), carWaitPoint->Angles(),
                             {this, [this, car] { OnCarEnter(car); }});
}

void CarDeliveryManager::OnCarEnter(const Car& car) {
  ground_.MakeRoom(car->ModelController->Position());
  car->ModelController->EnableColliders(true);
  if (car->CarExitTime != 0) return;
  car->ModelController->SetUpDeliveryUiDisplay();
  StartCarExitTimer(*car);  // with no time to wait it leaves here and now
}

void CarDeliveryManager::StartCarExitTimer(CarDelivery& car) {
  car.CarExitTime = engine::Time::Now() + Config::WaitTimeToCarExit();
  ShowCarDeliveryButton(true);
  if (!carExitTimerFrameTask) StartTask(carExitTimerFrameTask, CarExitTimer());
}

engine::FrameTask CarDeliveryManager::CarExitTimer() {
  while (!carDeliveryArr.empty()) {
    for (size_t place = carDeliveryArr.size(); place-- > 0;) UpdateCarExitTimer(Car(carDeliveryArr[place]));
    EventCenter::PostEvent<OnCarDeliveryTimerUpdate>();
    co_await engine::Seconds(1);
  }
}

void CarDeliveryManager::UpdateCarExitTimer(const Car& car) {
  if (car->CarExitTime == 0) return;
  const int seconds = static_cast<int>(std::floor(car->CarExitTime - engine::Time::Now()));
  car->CarExitTimerText = engine::Format("{0}:{1:00}", seconds / 60, seconds % 60);
  if (seconds <= 0) return OnCarExitTimerComplete(car);
  const bool isInHurry = seconds <= kLastCall && !car->Needs.IsCompleted();
  if (!isInHurry || std::exchange(car->IsInHurry, true)) return;
  car->ModelController->Call();
  EventCenter::PostEvent<OnCarCallsEvent>();
}

void CarDeliveryManager::OnCarExitTimerComplete(const Car& car) {
  // It has all that it wanted, so it doesn't drive off without paying.
  const int price = car->Needs.IsCompleted() ? car->Needs.GetValue() : 0;
  if (price > 0) return DoDeliveryOrderComplete(price, car);
  EventCenter::PostEvent<OnCarLeftEmptyEvent>();
  CarExit(false, car);
  ShowCarDeliveryButton(IsCarDeliveryActive());
  if (!AreTrucks()) ShowCarDeliveryUI(false);
}

void CarDeliveryManager::CarExit(bool isCompleted, const Car& car) {
  const auto found = std::ranges::find(carDeliveryArr, car);
  if (found == carDeliveryArr.end()) return;
  const auto next = carDeliveryArr.erase(found);
  const auto model = car->ModelController;
  removingCarDeliveryModels.push_back(model);
  model->ShowCarExitUi(isCompleted);
  model->SetPosition(-1);
  StartTask(Leave(model));
  MoveCarsForward(next - carDeliveryArr.begin());
  StartCarEnterTimer();
}

// The straight way out lies before the door, where people walk. It doesn't stop on the road.
engine::FrameTask CarDeliveryManager::Leave(engine::Ref<CarDeliveryModelController> car) {
  constexpr float kLengthOfTurn = 7;
  constexpr float kOnRoad = 4.5f;
  const glm::vec3 exit = carExitPoint->Position();
  const glm::vec3 road{exit.x, exit.y, car->Owner().Position().z + kLengthOfTurn};
  const auto hasStopped = std::make_shared<bool>(false);  // as near to it as the ground goes
  car->Move(road, {}, {this, [hasStopped] { *hasStopped = true; }});
  co_await engine::Until(
      [&] { return !car || *hasStopped || glm::distance(car->Owner().Position(), road) < kOnRoad; });
  if (car) car->Move(exit, carExitPoint->Angles(), {this, [this, car] { OnCarLeft(car); }});
}

void CarDeliveryManager::OnCarLeft(const engine::Ref<CarDeliveryModelController>& car) {
  std::erase(removingCarDeliveryModels, car);
  car->Owner().Destroy();
}

void CarDeliveryManager::MoveCarsForward(std::ptrdiff_t from) {
  for (size_t place = static_cast<size_t>(from); place < carDeliveryArr.size(); ++place) {
    DriveToPlace(carDeliveryArr[place], static_cast<int>(place));
  }
}

// ---- the order

bool CarDeliveryManager::GetItemsFromPlayer(int position) {
  const Car car = GetCarDelivery(position);
  if (!car) return false;
  int takenNum = 0;
  for (CustomerNeed& need : car->Needs.deliveryNeeds) takenNum += TakeFromPlayer(need);
  if (takenNum > 0) {
    car->ModelController->IsInteractWithObject = true;
    EventCenter::PostEvent<OnPlaceObjectEvent>();
  }
  if (car->Needs.IsCompleted()) {
    OnOrderFilled(car);
    return true;
  }
  EventCenter::PostEvent<OnCarDeliveryTimerUpdate>();
  return false;
}

void CarDeliveryManager::OnGoodsOffered(OnGoodsOfferedEvent& event) const {
  const auto found = std::ranges::find_if(carDeliveryArr, [&](const Car& car) {
    const bool isAtItsPlace = car->CarExitTime > 0;
    return isAtItsPlace && car->ModelController && car->Needs.Wants(event.ItemTypeId);
  });
  if (found == carDeliveryArr.end()) return;
  event.Taker = &(*found)->ModelController->Owner();
  event.MissingNum = (*found)->Needs.CountMissing(event.ItemTypeId);
}

int CarDeliveryManager::TakeFromPlayer(CustomerNeed& need) {
  auto* player = MainPlayerController::Instance();
  Pet* pet = Pet::Instance();
  auto items = player->GetInHandItemsOfType(need.ResourceId, need.NeedResourcesAmount);
  const int missing = need.NeedResourcesAmount - static_cast<int>(items.size());
  if (pet && missing > 0) {
    const auto more = pet->GetItemByType(need.ResourceId, missing);
    items.insert(items.end(), more.begin(), more.end());
  }
  if (items.empty()) return 0;
  const int num = static_cast<int>(items.size());
  need.NeedResourcesAmount -= num;
  need.CollectedResourcesAmount += num;
  for (const auto& item : items) ItemStock::ReturnToPool(need.ResourceId, *item);
  if (auto* popup = Popup()) popup->UpdateUIForAmount(need.ResourceId, need.CollectedResourcesAmount);
  return num;
}

void CarDeliveryManager::OnOrderFilled(const Car& car) {
  OrderGuide::Forget(*car);
  if (AreTrucks()) return DoDeliveryOrderComplete(car->Needs.GetValue(), car);
  ground_.Promise(car->Needs.GetValue());
  EventCenter::PostEvent<OnCarLoadedEvent>();
  car->ModelController->BeGlad();
  if (auto* popup = Popup()) popup->OnComplete();
  ShowCarDeliveryUI(true);
}

void CarDeliveryManager::DoDeliveryOrderComplete(int deliveryPayment, const Car& carDelivery) {
  if (!carDelivery || std::exchange(carDelivery->isPaid, true)) return;
  EventCenter::PostEvent<OnClaimCashEvent>();
  ground_.Pay(deliveryPayment);
  EventCenter::PostEvent<OnCompleteCarDelivery>();
  ShowCarDeliveryUI(false);
  CarExit(true, carDelivery);
  ShowCarDeliveryButton(IsCarDeliveryActive());  // other trucks may wait
}

void CarDeliveryManager::FillDeliveryNeeds() {
  for (CustomerNeed& need : currentCarDelivery()->Needs.deliveryNeeds) {
    need.CollectedResourcesAmount += std::exchange(need.NeedResourcesAmount, 0);
    if (auto* popup = Popup()) popup->UpdateUIForAmount(need.ResourceId, need.CollectedResourcesAmount);
  }
}

void CarDeliveryManager::DebugFillDeliveryNeeds() {
  const Car car = currentCarDelivery();
  if (!car || car->Needs.IsCompleted()) return;
  FillDeliveryNeeds();
  OnOrderFilled(car);
}

// ---- the store is left

void CarDeliveryManager::ReleaseCar() {
  for (const Car& car : carDeliveryArr) removingCarDeliveryModels.push_back(car->ModelController);
  for (const auto& model : removingCarDeliveryModels) model->Owner().Destroy();
  carDeliveryArr.clear();
  removingCarDeliveryModels.clear();
  promisedNum_ = 0;
}

}  // namespace game

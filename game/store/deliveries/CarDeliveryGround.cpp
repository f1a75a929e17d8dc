#include "game/store/deliveries/CarDeliveryGround.h"

#include "game/stage/AddressableLoadManager.h"
#include "game/store/deliveries/CarDeliveryArea.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryMoneyTable.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

constexpr float kStepAside = 5;  // along the world's x axis

}  // namespace

void CarDeliveryGround::Furnish(int placeNum) {
  if (std::exchange(isFurnished_, true)) return;
  if (!EnableFeatureTable::EnableGetDeliverMoneyDirectly()) LoadMoneyTable();
  if (!cars_.enableCheckPlayerInsideParkingArea) return;
  const auto place = [this, placeNum](const engine::Template& area) { PlaceParkingAreas(area, placeNum); };
  AddressableLoadManager::Instance().LoadSceneObject(cars_.parkingAreaRef, {&cars_, place});
}

glm::vec3 CarDeliveryGround::PlaceOf(int place) const {
  return cars_.carWaitPoint->Position() + glm::vec3(0, 0, cars_.carOffset * static_cast<float>(place));
}

void CarDeliveryGround::PlaceParkingAreas(const engine::Template& area, int num) {
  for (int place = 0; place < num; ++place) {
    engine::SceneObject& copy = area->Copy(&cars_.Owner());
    copy.SetPose({PlaceOf(place), cars_.carWaitPoint->Rotation()});
    carDeliveryAreaArr.push_back(copy.Find<CarDeliveryArea>());
  }
}

void CarDeliveryGround::MakeRoom(int place) {
  auto* player = MainPlayerController::Instance();
  if (!player || place >= static_cast<int>(carDeliveryAreaArr.size())) return;
  const auto& area = carDeliveryAreaArr[static_cast<size_t>(place)];
  if (!area || !area->IsPlayerIn) return;
  const glm::vec3 middle = area->Owner().Position();
  player->Owner().SetPosition({middle.x + kStepAside, player->Owner().Position().y, middle.z});
}

void CarDeliveryGround::LoadMoneyTable() {
  isTableHeld_ = true;
  AddressableLoadManager::Instance().LoadSceneObject(
      cars_.moneyTableRef, {&cars_, [this](const engine::Template& table) { PlaceMoneyTable(table); },
                            [this] { ReleaseTable(); }});
}

void CarDeliveryGround::PlaceMoneyTable(const engine::Template& table) {
  engine::SceneObject& copy = table->Copy(cars_.tableTransform.Get());
  moneyTable = copy.Find<CarDeliveryMoneyTable>();
  if (moneyTable) return;
  copy.Destroy();
  ReleaseTable();
}

bool CarDeliveryGround::LayMoney(int amount) {
  if (moneyTable) moneyTable->HandleDeliveryCompletePayment(amount);
  return static_cast<bool>(moneyTable);
}

void CarDeliveryGround::ReleaseTable() {
  if (moneyTable) moneyTable->Owner().Destroy();
  moneyTable = {};
  if (std::exchange(isTableHeld_, false)) {
    AddressableLoadManager::Instance().ReleaseSceneObject(cars_.moneyTableRef);
  }
}

void CarDeliveryGround::Clear() {
  ReleaseTable();
  if (std::exchange(isFurnished_, false) && cars_.enableCheckPlayerInsideParkingArea) {
    AddressableLoadManager::Instance().ReleaseSceneObject(cars_.parkingAreaRef);
  }
}

}  // namespace game

#include "game/store/deliveries/CarDeliveryGround.h"

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/pass/PassEvents.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/deliveries/CarDeliveryArea.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryMoneyTable.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/ValueManager.h"

namespace game {
namespace {

constexpr float kStepAside = 5;  // along the world's x axis

std::string PromiseKey() {
  return "Promised" + CarDeliveryMoneyTable::Key();
}
int SavedMoney(const std::string& key) {
  return ValueOf(SaveDataManager::Instance().MoneyOnCashRegister(), key);
}
void SetSavedMoney(const std::string& key, int amount) {
  SaveDataManager::Instance().DelaySaveMoneyOnCashRegister(key, amount);
}

}  // namespace

void CarDeliveryGround::Furnish(int placeNum) {
  if (std::exchange(isFurnished_, true)) return;
  KeepPromise();
  if (!EnableFeatureTable::EnableGetDeliverMoneyDirectly()) LoadMoneyTable();
  if (!cars_.enableCheckPlayerInsideParkingArea) return;
  const auto place = [this, placeNum](const engine::Template& area) { PlaceParkingAreas(area, placeNum); };
  area_.Load(cars_.parkingAreaRef, {&cars_, place});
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
  table_.Load(cars_.moneyTableRef,
              {&cars_, [this](const engine::Template& table) { PlaceMoneyTable(table); }});
}

void CarDeliveryGround::PlaceMoneyTable(const engine::Template& table) {
  engine::SceneObject& copy = table->Copy(cars_.tableTransform.Get());
  moneyTable = copy.Find<CarDeliveryMoneyTable>();
  if (!moneyTable) copy.Destroy();
}

void CarDeliveryGround::Promise(int amount) {
  SetSavedMoney(PromiseKey(), amount);
}

void CarDeliveryGround::KeepPromise() {
  const int amount = SavedMoney(PromiseKey());
  if (amount <= 0) return;
  Promise(0);
  if (EnableFeatureTable::EnableGetDeliverMoneyDirectly()) {
    ValueManager::Instance()->ChangeMoneyAmount(amount);
  } else {  // the table begins with what is saved
    const std::string table = CarDeliveryMoneyTable::Key();
    SetSavedMoney(table, AddWithin(0, SavedMoney(table), amount));
  }
  framework::EventCenter::PostEvent<OnCompleteCarDelivery>();
}

void CarDeliveryGround::Pay(int amount) {
  Promise(0);
  if (moneyTable) {
    moneyTable->HandleDeliveryCompletePayment(amount);
    return ShowWhereMoneyLies();
  }
  if (EnableFeatureTable::EnableGetDeliverMoneyDirectly()) {
    CarDeliveryClaims::LogIncome(IAPLoggingState::Success, amount);
  }
  ValueManager::Instance()->ChangeMoneyAmount(amount);
}

// It lies some steps away, and what he has left in his arms would lead him off. Whoever is on his way when
// the car leaves by itself gets there first.
void CarDeliveryGround::ShowWhereMoneyLies() const {
  auto* player = MainPlayerController::Instance();
  const MoneyPack* cash = moneyTable->CarMoneyStack();
  if (!player || player->isAIEnable || !cash || cash->moneyStacks.empty()) return;
  player->HintAt(cash->moneyStacks.front()->Owner(), /*isAsked=*/!player->IsMoving());
}

void CarDeliveryGround::Clear() {
  area_.Release();
  table_.Release();
  if (moneyTable) moneyTable->Owner().Destroy();
  moneyTable = {};
  isFurnished_ = false;
}

}  // namespace game

/*
 * Opens a store's page when the player's car drives onto its place and hides it when the car
 * leaves. On start it also brings the trophy, the house and what covers a closed store into line
 * with the store's state. Once the town is being left, both area handlers do nothing.
 */
#include "game/town/StoreNode.h"

#include "framework/EventCenter.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/UIManager.h"
#include "game/stage/StageEvents.h"
#include "game/town/CarController.h"
#include "game/town/OverWorldManager.h"
#include "game/town/StoreHouse.h"
#include "game/town/TownStore.h"

namespace game {
namespace {

const engine::Registered<StoreNode> registeredStoreNode;

}  // namespace

engine::FieldList<StoreNode> StoreNode::Fields() {
  return engine::Fields<&StoreNode::MapName, &StoreNode::Trophy, &StoreNode::Closed>();
}

void StoreNode::OnStart() {
  framework::EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &StoreNode::OnLeaveOverworld>(this);
  if (Closed) Closed->SetActive(!TownStore::IsOpen(MapName));
  ShowProgress();
}

void StoreNode::ShowProgress() {
  if (Trophy) Trophy->SetActive(StoreProgressManager::Instance().GetStoreProgress(MapName) >= 1);
  if (auto* house = Find<StoreHouse>()) house->ShowProgress();
}

void StoreNode::OnAreaEntered(engine::Body& visitor) {
  if (isLeavingOverworld || !CarController::IsCar(visitor)) return;
  isVisited = true;
  CarController& car = *CarController::Instance();
  if (car.IsAutoDriving()) {
    // A car that drives itself passes other stores without opening their pages, and is stopped at
    // its destination.
    if (!car.CheckIsDestination(MapName)) return;
    car.StopAiAutoDriving();
  }
  if (auto* town = OverWorldManager::Instance()) town->CurrStoreNodeIndex = StoreIndex;
  if (auto* interface = UIManager::Instance()) interface->ShowStorePopup(MapName);
}

void StoreNode::OnAreaLeft(engine::Body& visitor) {
  if (isLeavingOverworld || !CarController::IsCar(visitor)) return;
  isVisited = false;
  const OverWorldManager* town = OverWorldManager::Instance();
  UIManager* interface = UIManager::Instance();
  // If another node has become the current one by now, the page is left to it.
  if (interface && town && town->CurrStoreNodeIndex == StoreIndex) interface->HideStorePopUp();
}

}  // namespace game

#include "game/store/stations/Shelf.h"

#include <algorithm>

#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/growth/RvOverstockBoostRemainTimeManager.h"
#include "game/quests/QuestEvents.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/HRTaskManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ConsumerManager.h"
#include "game/store/stations/IShelfCustomer.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProduceCapacityUi.h"
#include "game/store/stations/ResourceProcessorType.h"
#include "game/store/stations/RvOverstockboostUIController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/TutorialGuideStep.h"

namespace game {

using framework::BvDebug;
using framework::EventCenter;

namespace {

const engine::Registered<Shelf> registeredShelf;

}  // namespace

engine::FieldList<Shelf> Shelf::Fields() {
  return ResourceProcessor::Fields() + engine::Fields<&Shelf::shelfUi, &Shelf::rvOverstockboostUIController,
                                                      &Shelf::rvOverstockBoostActivatedObj>();
}

void Shelf::OnCreated() {
  ResourceProcessor::OnCreated();
  ProcessorType = ResourceProcessorType::Shelf;
}

void Shelf::OnStart() {
  if (!EnableFeatureTable::EnableRvOverstockBoost()) return;
  if (rvOverstockboostUIController) rvOverstockboostUIController->Init(ProduceItemId);
  engine::Facts::Add(Owner().Name + "_offer", *this, [this] {
    return rvOverstockboostUIController && rvOverstockboostUIController->IsShowingUI() ? "yes" : "no";
  });
  EventCenter::RegisterEvent<OnRvOverstockActivated, &Shelf::OnOverstockActivated>(this);
  EventCenter::RegisterEvent<OnRvOverstockEnd, &Shelf::OnOverstockEnd>(this);
}

void Shelf::Init() {
  ResourceProcessor::Init();
  if (shelfUi) {
    shelfUi->InitUi(ProduceItemId, ProducedItemNum(), maxProduceNum);
  } else {
    BvDebug::LogErrorFormat("{0} shelf ui not assigned!", Owner().Name);
  }
  if (auto* manager = ProcessorsManager::Instance()) manager->AddShelf(*this);
  if (RvOverstockBoostRemainTimeManager::Instance().IsOverstockBoostActivated(ProduceItemId)) {
    SetInfiniteSupply(true);
    FillFullProducedItem();  // whoever had to bring it may not have come that far
  }
  if (HRSystemManager::Instance().IsCurrStoreEnableHRSystem())
    HRTaskManager::Instance().RegisterStallTask(*this);
}

void Shelf::SetMaxNum() {
  maxProduceNum = TimesNodeCapacity(producedObjects.SlotNum());
}

// ---- goods

bool Shelf::IsFullConsumed() const {
  return PredictProducedNum() >= maxProduceNum || isOverstockBoostAnim || isInfiniteSupply;
}

engine::SceneObject* Shelf::ReturnFreeItemSlotPlace() {
  if (PredictProducedNum() >= maxProduceNum) {
    LogOverLimit("Predict");
    return nullptr;
  }
  engine::SceneObject* place = producedObjects.Reserve();
  SaveTotalCurrentProducedObjects();
  if (PredictProducedNum() >= maxProduceNum)
    ConsumerManager::Instance().RemoveAvailable(*this, ProduceItemId);
  return place;
}

void Shelf::AddConsumeObject(engine::SceneObject& item) {
  if (ProducedItemNum() >= maxProduceNum) {
    LogOverLimit("Produced");
    producedObjects.Refuse(item);
    return;
  }
  producedObjects.Add(item);
  ShowItemNum();
  SaveTotalCurrentProducedObjects();
}

void Shelf::Receive(ResourceProcesserHandler& hands, int /*itemId*/) {
  if (IsFullConsumed()) return;
  const int given =
      hands.Give(ProduceItemId, GetAvailableConsumeItemNum(), [this] { return ReturnFreeItemSlotPlace(); },
                 {{this, [this](engine::SceneObject& item) { AddConsumeObject(item); }},
                  {this, [this](engine::SceneObject& item) {
                     AddConsumeObject(item);
                     OnWorkerFinishHandling();
                   }}});
  if (given == 0) return;
  EventCenter::PostEvent(OnStockShelves{.StockingNum = given});
  ResourceProcesserHandler::CompleteTutorialStep(TutorialGuideStep::MoveCornToBooth, ProduceItemId);
  if (hands.IsOfPlayer()) EventCenter::PostEvent<OnItemsPlacedInShelf>();
}

void Shelf::LogOverLimit(std::string_view what) const {
  BvDebug::LogErrorFormat(
      "Shelf", "{0} Num over limit! Name:{1} PredictNum:{2} ItemNum:{3} ParentNum:{4} ObjectNum:{5}", what,
      Owner().Name, PredictProducedNum(), ProducedItemNum(), producedObjects.SlotNum(),
      std::min(producedObjects.SlotNum(), ProducedItemNum()));
}

void Shelf::ReturnProducedObjectList(int requestNum, const ItemsCallback& callback) {
  if (isInfiniteSupply) {
    ItemStock::HandOutNew(ProduceItemId, producedObjects.Place(0), requestNum, callback);
  } else {
    ResourceProcessor::ReturnProducedObjectList(requestNum, callback);
  }
}

void Shelf::OnReturnProducedObjects(int /*numDiff*/) {
  ShowItemNum();
  ConsumerManager::Instance().AddAvailable(*this, ProduceItemId);
  CheckIfShowOverstockBoostUI();
}

void Shelf::FillFullProducedItem() {
  producedObjects.FillUpTo(maxProduceNum - producedObjects.ComingNum());  // they keep their places
  SaveTotalCurrentProducedObjects();
  ShowItemNum();
  ServeCustomer();
}

void Shelf::ShowItemNum() {
  if (shelfUi) shelfUi->UpdateUi(ProducedItemNum());
}

// ---- customers

glm::vec3 Shelf::CustomerEntryPoint() const {
  return CustomerPoints ? CustomerPoints->CustomerEntryPoint() : Owner().Position();
}

bool Shelf::IsCustomerFull() const {
  return CustomerPoints && PredictCustomerNum == CustomerPoints->TotalPointNum();
}

void Shelf::CustomerArrive(const engine::Ref<IShelfCustomer>& customer) {
  customerQueue.Arrive(customer);
  customerNum = customerQueue.ArrivedNum();
  ServeCustomer();
  CheckIfShowOverstockBoostUI();
}

void Shelf::ServeCustomer() {
  IShelfCustomer* customer = customerQueue.ReadyCustomer();
  if (!customer || isHandlingCustomer) return;
  isHandlingCustomer = true;
  customer->PickUpItemFromProcessor(engine::Callback<bool>::To<&Shelf::OnCustomerServed>(this));
}

void Shelf::OnCustomerServed(bool isFulfilled) {
  isHandlingCustomer = false;
  if (isFulfilled) {
    RemoveCustomer();
  } else if (ProducedItemNum() > 0) {
    ServeCustomer();  // goods have come meanwhile
  }
}

void Shelf::RemoveCustomer() {
  customerQueue.RemoveFirst();
  customerNum = customerQueue.ArrivedNum();
  --PredictCustomerNum;
  if (!CustomerPoints) return;
  customerQueue.MoveForward(*CustomerPoints, *this,
                            [this](const auto& customer) { CustomerArrive(customer); });
}

float Shelf::GetUnfulfilledCustomerDemandWeight() const {
  int missing = 0;
  customerQueue.Visit(
      [&](const IShelfCustomer& customer) { missing += customer.GetMissingNum(ProduceItemId); });
  return static_cast<float>(missing);
}

float Shelf::ComputeHRStallTaskWeight(float baseWeight) const {
  return GetLowStockWeight() + baseWeight + GetUnfulfilledCustomerDemandWeight();
}

// ---- the player

void Shelf::PlayAreaAnim(bool isPlay) {
  ResourceProcessor::PlayAreaAnim(isPlay);
  if (shelfUi) shelfUi->PlayAnim(isPlay);
}

void Shelf::OnPlayerIn() {
  // Who comes with goods isn't held up, not even at the wrong shelf, and neither is who plays by himself.
  const MainPlayerController* player = MainPlayerController::Instance();
  const bool isBusy = player && (player->isAIEnable || player->GetInHandItemNum() > 0);
  ResourceProcessor::OnPlayerIn();  // which may empty his hands at once
  if (rvOverstockboostUIController && !isBusy) rvOverstockboostUIController->OnPlayerEnter();
}

void Shelf::OnPlayerOut() {
  ResourceProcessor::OnPlayerOut();
  if (rvOverstockboostUIController) rvOverstockboostUIController->OnPlayerExit();
}

// ---- the overstock boost

void Shelf::CheckIfShowOverstockBoostUI() {
  if (!EnableFeatureTable::EnableRvOverstockBoost() || !rvOverstockboostUIController) return;
  // A newcomer has enough to learn. It comes together with the other boosts.
  const auto& owned = SaveDataManager::Instance().PlayerPropertiesSaveData();
  if (!Contains(owned, AdConfigTable::RvUnlockPlot())) return;
  if (isOverstockBoostAnim || isInfiniteSupply || rvOverstockboostUIController->IsShowingUI()) return;
  if (PredictProducedNum() > 0 || customerNum < RvBoosterConfigTable::OverstockBoostCustomerNum()) return;
  rvOverstockboostUIController->ShowUI();
}

void Shelf::OnOverstockActivated(OnRvOverstockActivated& event) {
  if (event.ItemTypeId != ProduceItemId) return;
  if (rvOverstockboostUIController) rvOverstockboostUIController->OnBoostActivated();
  isOverstockBoostAnim = true;
}

void Shelf::ActivateInfiniteSupply() {
  isOverstockBoostAnim = false;
  SetInfiniteSupply(true);
  SaveTotalCurrentProducedObjects();
  RvOverstockBoostRemainTimeManager::Instance().ActivateOverstockBoost(ProduceItemId);
  ServeCustomer();
}

void Shelf::OnOverstockEnd(OnRvOverstockEnd& event) {
  if (event.ItemTypeId != ProduceItemId) return;
  SetInfiniteSupply(false);
  if (!IsFullConsumed()) ConsumerManager::Instance().AddAvailable(*this, ProduceItemId);
}

void Shelf::SetInfiniteSupply(bool isInfinite) {
  isInfiniteSupply = isInfinite;
  if (rvOverstockBoostActivatedObj) rvOverstockBoostActivatedObj->SetActive(isInfinite);
}

void Shelf::OnEnterOverworld() {
  if (isOverstockBoostAnim) {  // paid for, so it is there when the player comes back
    RvOverstockBoostRemainTimeManager::Instance().ActivateOverstockBoost(ProduceItemId);
    SetInfiniteSupply(true);
    SaveTotalCurrentProducedObjects();
  }
  ResourceProcessor::OnEnterOverworld();
}

}  // namespace game

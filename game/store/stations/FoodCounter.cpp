#include "game/store/stations/FoodCounter.h"

#include <algorithm>

#include "engine/picture/Visual.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/quests/QuestEvents.h"
#include "game/save/SaveTogether.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/Payment.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/people/CustomerController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ConsumerManager.h"
#include "game/store/stations/ProcessorArea.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/ResourceProcessorType.h"

namespace game {

using framework::BvDebug;

namespace {

const engine::Registered<FoodCounter> registeredFoodCounter;

constexpr float kSecondsBetweenItems = 0.1f;

}  // namespace

engine::FieldList<FoodCounter> FoodCounter::Fields() {
  return ResourceProcessor::Fields() +
         engine::Fields<&FoodCounter::consumeObjectLists, &FoodCounter::consumeAreas,
                        &FoodCounter::processorArea, &FoodCounter::moneyPack, &FoodCounter::objRenderer>();
}

void FoodCounter::OnCreated() {
  ResourceProcessor::OnCreated();
  ProcessorType = ResourceProcessorType::FoodCounter;
}

void FoodCounter::Init() {
  keyName = Key;
  if (moneyPack) {
    moneyPack->Key = Key;
    moneyPack->RegisterItemName = ItemName;
    moneyPack->InitTableMoney();
  }
  for (const auto& [itemId, slots] : consumeObjectLists) {
    ItemData& data = itemDataDict[itemId];
    data.items.Init(itemId, slots);
    data.items.FillUpTo(std::clamp(ReadItemNum(itemId), 0, data.items.SlotNum()));
    if (!IsItemFullConsumed(itemId)) ConsumerManager::Instance().AddAvailable(*this, itemId);
  }
  consumeAreaDict = ItemAreaDict(consumeAreas, *this);
  if (ProcessorsManager* stations = ProcessorsManager::Instance()) stations->AddFoodCounter(*this);
  if (processorArea) processorArea->SetResourceProcessor(*this);
  InitCollders();
}

void FoodCounter::ReturnProducedObjectsToPool() {
  for (auto& [itemId, data] : itemDataDict) data.items.Clear();
}

// ---- goods

std::vector<int> FoodCounter::ConsumeTypes() const {
  std::vector<int> types;
  for (const auto& [itemId, data] : itemDataDict) types.push_back(itemId);
  return types;
}

int FoodCounter::GetItemNum(int itemId) const {
  const ItemData* data = itemDataDict.Find(itemId);
  return data ? data->items.Count() : 0;
}

std::vector<int> FoodCounter::ResourceTypesLackOf() const {
  std::vector<int> types = ConsumeTypes();
  std::erase_if(types, [this](int itemId) { return GetItemNum(itemId) > 0; });
  return types;
}

int FoodCounter::GetAvailableConsumeItemNum(int itemId) const {
  const ItemData* data = itemDataDict.Find(itemId);
  return data ? data->items.SlotNum() - data->items.PredictNum() : 0;
}

bool FoodCounter::IsFullConsumed() const {
  return std::ranges::all_of(itemDataDict,
                             [&](const auto& entry) { return IsItemFullConsumed(entry.first); });
}

engine::SceneObject* FoodCounter::ReturnFreeItemSlotPlace(int itemId) {
  ItemData* data = itemDataDict.Find(itemId);
  if (!data) return nullptr;
  engine::SceneObject* place = data->items.Reserve();
  SaveItemNum(itemId);
  if (IsItemFullConsumed(itemId)) ConsumerManager::Instance().RemoveAvailable(*this, itemId);
  return place;
}

void FoodCounter::AddItem(int itemId, engine::SceneObject& item) {
  ItemData* data = itemDataDict.Find(itemId);
  if (!data) return;
  data->items.Add(item);
  SaveItemNum(itemId);
  CheckIfStartServeCustomer();
}

void FoodCounter::Receive(ResourceProcesserHandler& hands, int itemId) {
  if (itemId == -1) return BvDebug::LogError("HandleFoodCounter", "handling type is none!");
  const int given = hands.Give(itemId, GetAvailableConsumeItemNum(itemId),
                               [=, this] { return ReturnFreeItemSlotPlace(itemId); },
                               {{this, [=, this](engine::SceneObject& item) { AddItem(itemId, item); }},
                                {this, [=, this](engine::SceneObject& item) {
                                   AddItem(itemId, item);
                                   OnWorkerFinishHandling();
                                 }}});
  if (given > 0) framework::EventCenter::PostEvent(OnStockShelves{.StockingNum = given});
}

engine::SceneObject& FoodCounter::PlaceFor(int itemId) const {
  const ItemArea* area = consumeAreaDict.Find(itemId);
  return area ? area->Owner() : Owner();
}

void FoodCounter::FillFullProducedItem() {
  for (auto& [itemId, data] : itemDataDict) {
    if (IsItemFullConsumed(itemId)) continue;
    data.items.FillUpTo(data.items.SlotNum() - data.items.ComingNum());  // they keep their places
    ConsumerManager::Instance().RemoveAvailable(*this, itemId);
    SaveItemNum(itemId);
  }
  CheckIfStartServeCustomer();
}

std::string FoodCounter::SavedName(const std::string& key, int itemId) {
  return key + "_" + std::to_string(itemId);
}

// Older saves have the same name without the line, which two counters could share: 2_7 with good 12, and 2_71
// with good 2.
int FoodCounter::ReadItemNum(int itemId) const {
  const auto& save = framework::SaveDataHelper::Instance();
  return save.GetInt(SavedName(Key, itemId), save.GetInt(Key + std::to_string(itemId), 0));
}

int FoodCounter::NumToSave(int itemId) const {
  const ItemData* data = itemDataDict.Find(itemId);
  return data ? data->items.PredictNum() + data->UnpaidItemNum : 0;
}

void FoodCounter::SaveItemNum(int itemId) const {
  if (!Key.empty()) framework::SaveDataHelper::Instance().SetInt(SavedName(Key, itemId), NumToSave(itemId));
}

void FoodCounter::SavePayment() {
  SaveTogether([this] {
    for (auto& [itemId, data] : itemDataDict) {
      if (std::exchange(data.UnpaidItemNum, 0) > 0) SaveItemNum(itemId);
    }
  });
}

// ---- workers

glm::vec3 FoodCounter::GetWorkerPoint(int itemId) const {
  const glm::vec3 behind = ResourceProcessor::GetWorkerPoint(itemId);
  return itemId == -1 ? behind : consumeAreaDict.GetWorkPoint(itemId, behind);
}

void FoodCounter::SetIsWorkerHandling(bool isHandling, int itemId) {
  if (ItemData* data = itemDataDict.Find(itemId)) {
    data->isWorkerHandling = isHandling;
  } else {
    BvDebug::LogErrorFormat("FoodCounter", "type not exist!! type: {0}", itemId);
  }
}

bool FoodCounter::IsWorkerHandling(int itemId) const {
  if (const ItemData* data = itemDataDict.Find(itemId)) return data->isWorkerHandling;
  BvDebug::LogErrorFormat("FoodCounter", "type not exist! type: {0}", itemId);
  return true;
}

const std::vector<int>& FoodCounter::GetAskedTypes() const {
  return ProducerManager::Instance().AvailableResourceTypes();
}

int FoodCounter::GetLeastItemTypeWithAvailableProducer() const {
  const std::vector<int>& asked = GetAskedTypes();
  int least = -1;
  for (const auto& [itemId, data] : itemDataDict) {
    if (std::ranges::find(asked, itemId) == asked.end() || IsSeenTo(itemId) ||
        IsItemFullConsumed(itemId))
      continue;
    if (ProducerManager::Instance().GetAvailableCount(itemId) == 0) continue;
    if (least == -1 || data.items.Count() < GetItemNum(least)) least = itemId;
  }
  return least;
}

// ---- who serves

void FoodCounter::OnCashierIn() {
  IsCashierIn = true;
  CheckIfStartServeCustomer();
}

void FoodCounter::OnAreaEntered(engine::Body& visitor) {
  if (!isEnteringOverworld && MainPlayerController::IsPlayer(visitor)) OnPlayerIn();
}

void FoodCounter::OnAreaLeft(engine::Body& visitor) {
  if (!isEnteringOverworld && MainPlayerController::IsPlayer(visitor)) OnPlayerOut();
}

void FoodCounter::OnPlayerIn() {
  IsPlayerIn = true;
  CheckIfStartServeCustomer();
}

void FoodCounter::OnPlayerOut() {
  IsPlayerIn = false;
}

// ---- customers

bool FoodCounter::IsCustomerFull() const {
  return CustomerPoints && PredictCustomerNum >= CustomerPoints->TotalPointNum();
}

bool FoodCounter::isFirstCustomerSatisfiable() const {
  CustomerController* customer = customerQueue.ReadyCustomer();
  return customer && std::ranges::all_of(customer->CustomerNeedList(), [this](const CustomerNeed& need) {
           return GetItemNum(need.ResourceId) >= need.NeedResourcesAmount;
         });
}

bool FoodCounter::IsPlayerServing() const {
  CustomerController* customer = customerQueue.ReadyCustomer();
  return IsPlayerIn && !IsCashierIn && customer && HasSomethingFor(*customer);
}

bool FoodCounter::HasRunOutOf(int itemId) const {
  const CustomerController* customer = customerQueue.ReadyCustomer();
  const bool isAskedFor = customer ? customer->GetMissingNum(itemId) > 0 : customerNum > 0;
  const ItemData* data = itemDataDict.Find(itemId);
  return isAskedFor && (!data || data->items.PredictNum() == 0);  // some may be on their way
}

void FoodCounter::CustomerArrive(const Customer& customer) {
  customerQueue.Arrive(customer);
  customerNum = customerQueue.ArrivedNum();
  if (customer) OnCustomerIn(*customer);
}

void FoodCounter::OnCustomerIn(CustomerController& customer) {
  if (customerQueue.ReadyCustomer() != &customer) return;
  customer.ShowUIView(true);
  CheckIfStartServeCustomer();
}

void FoodCounter::CheckIfStartServeCustomer() {
  CustomerController* customer = customerQueue.ReadyCustomer();
  if (customer && !orderFrameTask && (IsCashierIn || IsPlayerIn)) {
    StartTask(orderFrameTask, C_HandleCustomerOrder(customer));
  }
}

bool FoodCounter::HasSomethingFor(CustomerController& customer) const {
  return std::ranges::any_of(customer.CustomerNeedList(), [this](const CustomerNeed& need) {
    return !need.IsFulfilled() && GetItemNum(need.ResourceId) > 0;
  });
}

// One thing after another, as far as they are there. What is missing he waits for.
engine::FrameTask FoodCounter::C_HandleCustomerOrder(Customer customer) {
  for (size_t i = 0; i < customer->CustomerNeedList().size(); ++i) {
    const CustomerNeed& need = customer->CustomerNeedList()[i];
    for (int num = std::min(need.NeedResourcesAmount, GetItemNum(need.ResourceId)); num > 0; --num) {
      HandOver(customer, i);
      co_await engine::Seconds(kSecondsBetweenItems);
    }
  }
  while (comingItemNum_ > 0) co_await engine::NextFrame();
  orderFrameTask = {};
  if (std::ranges::all_of(customer->CustomerNeedList(), &CustomerNeed::IsFulfilled)) {
    TakePayment(*customer);
    RemoveCustomer();
  } else if (HasSomethingFor(*customer)) {  // it came while he was served
    CheckIfStartServeCustomer();
  } else if (IsCashierIn) {
    CheckIfCashierOut();
  }
}

void FoodCounter::HandOver(const Customer& customer, size_t need) {
  const int itemId = customer->CustomerNeedList()[need].ResourceId;
  ItemData& data = itemDataDict[itemId];
  const auto taken = data.items.Take(1);
  ++data.UnpaidItemNum;
  ConsumerManager::Instance().AddAvailable(*this, itemId);
  ++comingItemNum_;
  ItemStock::HandOut(itemId, taken, {this, [=, this](const std::vector<engine::SceneObject*>& items) {
                                       --comingItemNum_;
                                       for (engine::SceneObject* item : items)
                                         Give(*item, itemId, customer, need);
                                     }});
}

void FoodCounter::Give(engine::SceneObject& item, int itemId, const Customer& customer, size_t need) {
  std::vector<CustomerNeed>* needs = customer ? &customer->CustomerNeedList() : nullptr;
  if (!needs || need >= needs->size()) return ItemStock::ReturnToPool(itemId, item);  // he has left
  (*needs)[need].Collect({&item});
  customer->UpdateUIView(itemId, (*needs)[need].CollectedResourcesAmount);
  customer->PickItem(item, itemId);
  customer->OnServed();
}

void FoodCounter::TakePayment(CustomerController& customer) {
  const auto [price, itemNum] = Payment::For(customer.CustomerNeedList());
  framework::EventCenter::PostEvent(OnCustomerPayEvent{.PaidMoney = price, .ItemNum = itemNum});
  if (moneyPack) {
    const bool isSeen = objRenderer && objRenderer->IsOnScreen();
    StartTask(moneyPack->SetMoneyOnTableForResources(price, IsPlayerIn, isSeen));
  }
  SavePayment();
}

void FoodCounter::RemoveCustomer() {
  const Customer customer = customerQueue.ReadyCustomer();
  customerQueue.RemoveFirst();
  customerNum = customerQueue.ArrivedNum();
  --PredictCustomerNum;
  if (customer) customer->OnPaidMoney();
  if (!CustomerPoints) return;
  customerQueue.MoveForward(*CustomerPoints, *this,
                            [this](const Customer& arrived) { CustomerArrive(arrived); });
}

}  // namespace game

/*
 * Turns one of each input into one product, over and over, as long as there are inputs and room
 * for the result. A delivery reserves a place in outputDataDict, lands in AddConsumeObject and
 * wakes the production routine; taking products away or buying more room wakes it, too. The
 * routine waits, uses up the inputs and adds the product, perhaps at a moment that the animation
 * chooses. Along the way the station enters and leaves the lists of ConsumerManager and
 * ProducerManager, by which others learn who needs goods and who has them.
 */
#include "game/store/stations/FoodProcessor.h"

#include <algorithm>

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/InStore.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/UpgradeManager.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/goods/ProduceItemAnimHandler.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/HRTaskManager.h"
#include "game/store/stations/ConsumeUIRequirements.h"
#include "game/store/stations/ConsumerManager.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProduceCapacityUi.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/ResourceProcessorType.h"
#include "game/store/stations/Shelf.h"

namespace game {

using framework::BvDebug;

namespace {

const engine::Registered<FoodProcessor> registeredFoodProcessor;

}  // namespace

engine::FieldList<FoodProcessor> FoodProcessor::Fields() {
  return ResourceProcessor::Fields() +
         engine::Fields<&FoodProcessor::consumeObjectLists, &FoodProcessor::foodProcessorType,
                        &FoodProcessor::consumeUiRequirements, &FoodProcessor::produceCapacityUi,
                        &FoodProcessor::itemAreas, &FoodProcessor::UnlockItemId,
                        &FoodProcessor::produceItemAnimHandler>();
}

void FoodProcessor::OnCreated() {
  ResourceProcessor::OnCreated();
  ProcessorType = ResourceProcessorType::FoodProcessor;
}

// Tries again a frame later until consumeUiRequirements is set, and leaves everything untouched
// until then, so that the setup below runs with it in place.
void FoodProcessor::Init() {
  if (!consumeUiRequirements) {
    framework::SceneObjectApi::DelayFrame(this, 1, [this] { Init(); });
    return;
  }
  itemAreaDict = ItemAreaDict(itemAreas, *this);
  // The areas include that of the product, so fetching it has an entry as well. The loop over the
  // inputs below adds those that have no area.
  for (const auto& area : itemAreas) {
    if (area) isWorkerHandlingType[area->ItemId()] = false;
  }
  // Has to come before the inputs are set up, since their UI is given stackValue.
  ReadLevel();
  for (int i = 0; const auto& [itemId, slots] : consumeObjectLists) {
    isWorkerHandlingType[itemId] = false;
    outputDataDict[itemId].consumeObjects.Init(itemId, slots, ItemStock::Looks::Growing);
    // The UI slots are numbered in the order of consumeObjectLists here and of outputDataDict in
    // RefreshStackValue, so the two orders must agree.
    consumeUiRequirements->SetUIForResourceNeed(i++, itemId, stackValue);
  }
  ResourceProcessor::Init();
  if (produceCapacityUi) {
    produceCapacityUi->InitUi(ProduceItemId, ProducedItemNum(), stackValue);
  } else {
    BvDebug::LogErrorFormat("{0} capacity ui not assigned!", Owner().Name);
  }
  _produceTimeRequired = GenerateTime();
  if (auto* manager = ProcessorsManager::Instance()) manager->AddFoodProcessor(*this);
  if (HRSystemManager::Instance().IsCurrStoreEnableHRSystem()) {
    HRTaskManager::Instance().RegisterProductionInputTasks(*this);
  }
}

// Without a row in the tables it stays as the scene has made it.
void FoodProcessor::ReadLevel() {
  InStore<FoodProcessor>::Set(Key, this);
  // Maps up to the third take their values from one table, later ones from the other, where the
  // row is asked for the values with the key once more.
  if (PlayerPrefsProperties::CurrentMap() <= MapName::Map3_ClothingShop) {
    if (const auto row = AnimalMachineConfigTable::Instance().TryGetData(Key)) {
      stackValue = TimesNodeCapacity(row->StackValue());
      upgradeSpeedValue = row->SpeedValue();
    }
  } else if (const auto row = MapUpgradeConfigTable::Instance().TryGetData(Key)) {
    stackValue = TimesNodeCapacity(row->GetStackValue(Key));
    upgradeSpeedValue = row->GetSpeedValue(Key);
  }
}

// Both limits change together: inputs are measured against stackValue, products against
// maxProduceNum. An input that was full at 4 has room for 2 when the limit becomes 6, so it is
// offered to carriers again, and a machine that stood still for lack of room may go on.
void FoodProcessor::RefreshStackValue(int upgradeValue) {
  stackValue = maxProduceNum = TimesNodeCapacity(upgradeValue);
  for (int i = 0; const auto& [itemId, input] : outputDataDict) {
    consumeUiRequirements->SetUIForResourceNeed(i++, itemId, stackValue);
    consumeUiRequirements->ChangeUIForAmount(itemId, input.ItemNum());
    if (!IsItemFullConsumed(itemId)) ConsumerManager::Instance().AddAvailable(*this, itemId);
  }
  if (produceCapacityUi) produceCapacityUi->InitUi(ProduceItemId, ProducedItemNum(), stackValue);
  StartProduce();
}

// ---- inputs

std::vector<int> FoodProcessor::GetConsumeTypes() const {
  std::vector<int> types;
  for (const auto& [itemId, input] : outputDataDict) types.push_back(itemId);
  return types;
}

int FoodProcessor::GetConsumedItemNum(int itemId) const {
  const OutputData* input = outputDataDict.Find(itemId);
  return input ? input->PredictItemNum() : 0;
}

// Goods on their way take up room already: with a limit of 4, two lying there and one coming, 1 is
// left. A good that it doesn't use gives 0 and so counts as full.
int FoodProcessor::GetAvailableConsumeItemNum(int itemId) const {
  const OutputData* input = outputDataDict.Find(itemId);
  return input ? stackValue - input->PredictItemNum() : 0;
}

bool FoodProcessor::IsFullConsumed() const {
  return std::ranges::all_of(outputDataDict,
                             [&](const auto& entry) { return IsItemFullConsumed(entry.first); });
}

// True as well when there are no inputs at all; then only the room for products limits the work.
bool FoodProcessor::HasAllInputs() const {
  return std::ranges::all_of(outputDataDict, [](const auto& entry) { return entry.second.ItemNum() > 0; });
}

// Tells the manager about changes only. A second corn while flour is still missing sends nothing.
void FoodProcessor::UpdateFilledStatus() {
  if (isFilled_ == HasAllInputs()) return;
  isFilled_ = !isFilled_;
  if (auto* manager = ProcessorsManager::Instance()) {
    manager->UpdateFoodProcessorsFilledStatus(foodProcessorType, isFilled_);
  }
}

engine::SceneObject* FoodProcessor::ReturnFreeItemSlotPlace(int itemId) {
  OutputData* input = outputDataDict.Find(itemId);
  if (!input) return nullptr;
  engine::SceneObject* place = input->consumeObjects.Reserve();
  // The last free place is gone once it is promised, not when the item lands, so the station
  // leaves the list here and no further carrier is sent for it.
  if (IsItemFullConsumed(itemId)) ConsumerManager::Instance().RemoveAvailable(*this, itemId);
  return place;
}

void FoodProcessor::AddConsumeObject(int itemId, engine::SceneObject& item) {
  OutputData* input = outputDataDict.Find(itemId);
  if (!input) return;
  // Compares what has landed, not the predicted number, which includes the reservation of this
  // very item. With a limit of 4 and three lying there, the fourth is predicted already and still
  // has to be let in.
  if (input->ItemNum() >= stackValue) {
    BvDebug::LogErrorFormat("foodprocessor", "itemNum: {0}/ {1}", input->ItemNum(), stackValue);
    input->consumeObjects.Refuse(item);
    return;
  }
  input->consumeObjects.Add(item);
  consumeUiRequirements->ChangeUIForAmount(itemId, input->ItemNum());
  UpdateFilledStatus();
  StartProduce();
}

void FoodProcessor::Receive(ResourceProcesserHandler& hands, int itemId) {
  if (!IsConsumeType(itemId)) return;
  const ResourceItemTransformer::Landed landed(
      this, [this, itemId](engine::SceneObject& item) { AddConsumeObject(itemId, item); });
  // The free room is the amount to give. Places are reserved through the callback, and an item
  // counts as an input only when it lands in AddConsumeObject.
  hands.Give(itemId, GetAvailableConsumeItemNum(itemId),
             [=, this] { return ReturnFreeItemSlotPlace(itemId); }, {landed, landed});
}

engine::SceneObject& FoodProcessor::PlaceFor(int itemId) const {
  const ItemArea* area = itemAreaDict.Find(itemId);
  return area ? area->Owner() : Owner();
}

// Called once per product. Each input loses one and thereby gains a free place, so it is offered
// to carriers again.
void FoodProcessor::ConsumeInputs() {
  for (auto& [itemId, input] : outputDataDict) {
    input.consumeObjects.Remove(1);
    consumeUiRequirements->ChangeUIForAmount(itemId, input.ItemNum());
    ConsumerManager::Instance().AddAvailable(*this, itemId);
  }
  UpdateFilledStatus();
}

// ---- production

void FoodProcessor::StartProduce() {
  // Deliveries, sales and upgrades all call this, so the handle is checked to keep a second
  // routine from running beside the first.
  if (CanProduce() && !autoProduceFrameTask) StartTask(autoProduceFrameTask, AutoProduceRoutine());
}

engine::FrameTask FoodProcessor::AutoProduceRoutine() {
  PlayProduceAnimation(true);
  while (CanProduce()) {
    const float boost =
        UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MACHINE_PRODUCTION_SPEED);
    // The speed is read anew for each product, so an upgrade counts from the next one on: 6
    // seconds at a multiplier of 1.5 and a boost of 2 become 2. The inputs are used up only after
    // the wait, so a routine stopped during it has cost nothing.
    co_await engine::Seconds(_produceTimeRequired / (SpeedMultipler() * boost));
    ConsumeInputs();
    isMaking_ = true;
    if (produceItemAnimHandler) {
      produceItemAnimHandler->PlayCreateProduceItemAnim(
          engine::Callback<>::To<&FoodProcessor::HandleCreateProduceItem>(this));
      co_await engine::Seconds(produceItemAnimHandler->GetAnimationLength());
    }
    HandleCreateProduceItem();  // unless the animation has done so
    framework::EventCenter::PostEvent<OnProductMade>();
  }
  PlayProduceAnimation(false);
  // StartProduce takes a set handle for a running routine, so without this the machine would never
  // start again.
  autoProduceFrameTask = {};
}

void FoodProcessor::HandleCreateProduceItem() {
  // Both the animation and the routine call this for the same product. The first call clears
  // isMaking_, and the second finds it false and adds nothing.
  if (!std::exchange(isMaking_, false)) return;
  producedObjects.Add(true);
  SaveTotalCurrentProducedObjects();
  ProducerManager::Instance().AddAvailable(*this);
  ShowProducedNum();
}

void FoodProcessor::ShowProducedNum() {
  if (produceCapacityUi) produceCapacityUi->UpdateUi(ProducedItemNum());
}

void FoodProcessor::OnReturnProducedObjects(int /*numDiff*/) {
  ShowProducedNum();
  StartProduce();
  // An empty station stays listed while it can still produce, because more is coming. Once it is
  // dropped, the next finished product lists it again.
  if (ProducedItemNum() == 0 && !CanProduce()) ProducerManager::Instance().RemoveAvailable(*this);
}

void FoodProcessor::FillFullProducedItem() {
  // A routine still in its wait would otherwise use up inputs and add one more product on top of
  // the full stock.
  StopTask(autoProduceFrameTask);
  PlayProduceAnimation(false);
  ResourceProcessor::FillFullProducedItem();
  ShowProducedNum();
  ProducerManager::Instance().AddAvailable(*this);
}

// ---- workers

glm::vec3 FoodProcessor::GetWorkerPoint(int itemId) const {
  return itemAreaDict.GetWorkPoint(itemId, ResourceProcessor::GetWorkerPoint(itemId));
}

void FoodProcessor::SetIsWorkerHandling(bool isHandling, int itemId) {
  if (!isWorkerHandlingType.Contains(itemId)) {
    BvDebug::LogErrorFormat("FoodProcessor", "type not exist!! type: {0}", itemId);
  }
  isWorkerHandlingType[itemId] = isHandling;
}

bool FoodProcessor::IsWorkerHandling(int itemId) const {
  if (const bool* isHandling = isWorkerHandlingType.Find(itemId)) return *isHandling;
  BvDebug::LogErrorFormat("FoodProcessor", "type not exist! type: {0}", itemId);
  // An unknown good counts as taken care of, so callers that look for open work pass it by.
  return true;
}

// Asks about the inputs only; a worker who fetches the product doesn't matter here.
bool FoodProcessor::IsAllConsumeTypeHandling() const {
  return std::ranges::all_of(outputDataDict,
                             [&](const auto& entry) { return IsWorkerHandling(entry.first); });
}

bool FoodProcessor::IsHandleWorkerConditionMet(bool isWorkerDelivering) const {
  return isWorkerDelivering ? !IsFullConsumed() : ProducedItemNum() > 0;
}

int FoodProcessor::GetLeastConsumeTypeWithAvailableProducer() const {
  int least = -1;
  // Starting from the limit with a strict comparison leaves out full inputs, and of two equal ones
  // the earlier wins. With a limit of 4, corn at 2 and flour at 1, the answer is flour.
  int leastNum = stackValue;
  for (const auto& [itemId, input] : outputDataDict) {
    if (IsSeenTo(itemId) || ProducerManager::Instance().GetAvailableCount(itemId) == 0) continue;
    if (input.PredictItemNum() >= leastNum) continue;
    least = itemId;
    leastNum = input.PredictItemNum();
  }
  return least;
}

float FoodProcessor::GetStallWeightForProduct(float baseWeight) const {
  const auto* manager = ProcessorsManager::Instance();
  const Shelf* shelf = manager ? manager->GetActiveShelf(ProduceItemId) : nullptr;
  return shelf ? shelf->ComputeHRStallTaskWeight(baseWeight) : 0;
}

// Grows with the room for products, the need of the shelf and the room for this input, and falls
// with the products waiting. With 1 of 4 products, a shelf weight of 10 and room for 3 inputs it
// is 0.75 * 10 + 3 - 1 = 9.5. With all 4 made it would be -1 and is raised to 0. A limit below 1
// counts as no room, which also avoids dividing by zero.
float FoodProcessor::ComputeHRProductionInputTaskWeight(int itemId, float baseWeight) const {
  const auto produced = static_cast<float>(ProducedItemNum());
  const auto most = static_cast<float>(maxProduceNum);
  const float free = maxProduceNum < 1 ? 0 : (most - produced) / most;
  const auto inputRoom = static_cast<float>(GetAvailableConsumeItemNum(itemId));
  return std::max(free * GetStallWeightForProduct(baseWeight) + inputRoom - produced, 0.0f);
}

// ---- the player

void FoodProcessor::PlayResourceUiAnim(int itemId, bool isPlay) {
  if (itemId == ProduceItemId) {
    if (produceCapacityUi) produceCapacityUi->PlayAnim(isPlay);
  } else if (IsConsumeType(itemId)) {
    // Counts areas instead of keeping a flag, because the player may step into a second one before
    // leaving the first: the count goes 1, 2, 1, and the animation plays on until it is 0.
    playerHandlingConsumeTypeNum += isPlay ? 1 : -1;
    consumeUiRequirements->PlayAnim(playerHandlingConsumeTypeNum > 0);
  }
}

void FoodProcessor::OnEnterOverworld() {
  ResourceProcessor::OnEnterOverworld();
  for (auto& [itemId, input] : outputDataDict) input.consumeObjects.Clear();
}

}  // namespace game

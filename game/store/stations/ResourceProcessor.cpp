/*
 * Holds a station's goods, saves their count, lets the player trade while he stands in its area,
 * and serves queued workers one by one. The areas stay off from OnCreated until Init has built and
 * filled the stock. A worker passes through AddWorker, a timed wait in HandleWorker, and
 * RemoveWorker, which begins the next one's turn. Once OnEnterOverworld has run, visits are
 * ignored and counts are no longer saved.
 */
#include "game/store/stations/ResourceProcessor.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/walk/Area.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/store/goods/IStationWorker.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/AreaShower.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessorType.h"
#include "game/tables/ItemDataTable.h"
#include "game/terms/WeakDevice.h"

namespace game {

using framework::EventCenter;

namespace {

const engine::Registered<ResourceProcessor> registeredResourceProcessor;

constexpr std::string_view PRODUCE = "Produce";
constexpr float HANDLE_WORKER_INTERVAL = 0.1f;

}  // namespace

ResourceProcessor::ResourceProcessor() : ProcessorType(ResourceProcessorType::TYPE_NUM) {}

engine::FieldList<ResourceProcessor> ResourceProcessor::Fields() {
  return UnlockObject::Fields() +
         engine::Fields<&ResourceProcessor::CustomerPoints, &ResourceProcessor::ProduceItemId,
                        &ResourceProcessor::_producedObjectParent, &ResourceProcessor::workerPoint,
                        &ResourceProcessor::_animator, &ResourceProcessor::areaShower,
                        &ResourceProcessor::stackValue, &ResourceProcessor::upgradeSpeedValue>();
}

void ResourceProcessor::OnCreated() {
  if (WeakDevice::Is() && _animator) engine::SceneObject::Destroy(*_animator);
  // Nobody may enter before Init has set up the stock that he would trade with.
  SetAreasEnabled(false);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &ResourceProcessor::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &ResourceProcessor::OnEnterOverworld>(this);
}

// The order matters: loading needs the key to find the saved count, the stock to fill, and the
// maximum to limit it. The areas come on after that, so the player meets a station that is already
// filled.
void ResourceProcessor::Init() {
  keyName = Key;
  InitStock();
  SetMaxNum();
  LoadLastProducedObjects();
  InitCollders();
  engine::Facts::Add(Owner().Name, *this, [this] { return std::to_string(ProducedItemNum()); });
}

engine::SceneObject* ResourceProcessor::FirstSlot() const {
  return _producedObjectParent.empty() ? &Owner() : _producedObjectParent.front().Get();
}

void ResourceProcessor::InitStock() {
  producedObjects.Init(ProduceItemId, _producedObjectParent);
}

void ResourceProcessor::SetMaxNum() {
  // One good lies on each slot, so without slots the maximum is 0 and nothing is loaded.
  maxProduceNum = static_cast<int>(_producedObjectParent.size());
}

void ResourceProcessor::SetAreasEnabled(bool isEnabled) {
  for (engine::Component* component : Owner().Components()) {
    if (auto* area = dynamic_cast<engine::Area*>(component)) area->SetEnabled(isEnabled);
  }
}

int ResourceProcessor::SavedItemNum() const {
  const int* saved = SaveDataManager::Instance().ProcessorsProducedNumSaveData().Find(keyName);
  // A station may have fewer slots than when it was saved: 12 saved goods on 8 slots become 8. A
  // good that was never saved starts at 0.
  return saved ? std::clamp(*saved, 0, maxProduceNum) : 0;
}

float ResourceProcessor::GenerateTime() const {
  if (const auto item = ItemDataTable::Instance().TryGetItemData(ProduceItemId)) return item->GenerateTime;
  framework::BvDebug::LogErrorFormat(framework::LogTag::Of(engine::EnumText(ProcessorType)),
                                     "Can not find the item data! ProduceResourceType={0}", ProduceItemId);
  // A good missing from the table takes 3 seconds, so production can go on after the error.
  return 3;
}

int ResourceProcessor::TimesNodeCapacity(int num) {
  const MapName map = PlayerPrefsProperties::CurrentMap();
  const int level = RemodelSystemManager::Instance().GetStoreLevel(map);
  const float times = RemodelConfigTable::Instance().GetNodeCapacityMultiplier(map, level);
  // With a multiplier of 1.5, 5 becomes 7.5 and then 8, while 3 becomes 4.5 and then 4.
  return static_cast<int>(std::lrint(static_cast<float>(num) * times));  // halves go to the even neighbour
}

void ResourceProcessor::LoadLastProducedObjects() {
  producedObjects.FillUpTo(SavedItemNum());
}

void ResourceProcessor::SaveTotalCurrentProducedObjects() {
  if (!isEnteringOverworld) SaveDataManager::Instance().SaveProcessorProducedNum(keyName, NumToSave());
}

void ResourceProcessor::FillFullProducedItem() {
  producedObjects.FillUpTo(maxProduceNum);
  SaveTotalCurrentProducedObjects();
}

void ResourceProcessor::ReturnProducedObjectList(int requestNum, const ItemsCallback& callback) {
  // A request for 5 with 3 there gives 3, and a negative one gives none. The stock and the saved
  // count are lowered before the goods are handed out, so whatever the callback does meets the new
  // count.
  const int num = std::clamp(requestNum, 0, ProducedItemNum());
  auto taken = producedObjects.Take(num);
  OnReturnProducedObjects(-num);
  SaveTotalCurrentProducedObjects();
  ItemStock::HandOut(ProduceItemId, std::move(taken), callback);
}

glm::vec3 ResourceProcessor::GetWorkerPoint(int /*itemId*/) const {
  return workerPoint ? workerPoint->Position() : Owner().Position();
}

glm::quat ResourceProcessor::WorkerRoatation() const {
  return workerPoint ? workerPoint->Rotation() : Owner().Rotation();
}

void ResourceProcessor::AddWorker(engine::Ref<IStationWorker> worker) {
  workerQueue.push_back(std::move(worker));
  // Only the first in an empty queue starts the service. Later ones wait until RemoveWorker takes
  // away the head, so a worker who has been served must be removed or he holds up the others.
  if (workerQueue.size() == 1) StartHandleWorker();
}

void ResourceProcessor::RemoveWorker() {
  // Passes a copy of the reference, because the other overload erases the queue's own entry while
  // it still compares against its argument.
  if (!workerQueue.empty()) RemoveWorker(engine::Ref(workerQueue.front()));
}

void ResourceProcessor::RemoveWorker(const engine::Ref<IStationWorker>& worker) {
  if (workerQueue.empty()) return;
  // Compared by id, so that a worker who no longer exists can still be found and taken out.
  const bool wasHead = workerQueue.front().GetId() == worker.GetId();
  std::erase_if(workerQueue, [&](const auto& other) { return other.GetId() == worker.GetId(); });
  // If someone further back leaves, the head's wait goes on undisturbed. If the head leaves, his
  // wait is stopped and the next one's begins from zero.
  if (!wasHead) return;
  StopTask(handleWorkerFrameTask);
  StartHandleWorker();
}

void ResourceProcessor::StartHandleWorker() {
  // While a wait is running, a further call must not start a second one for the same head.
  if (handleWorkerFrameTask || workerQueue.empty()) return;
  StartTask(handleWorkerFrameTask, HandleWorker());
}

engine::FrameTask ResourceProcessor::HandleWorker() {
  // A copy, since the queue can change during the waits below.
  const engine::Ref<IStationWorker> worker = workerQueue.front();
  float timer = 0;
  // The condition is tested before the first wait, so a station that is ready serves at once.
  // Otherwise it is tested again every 0.1 seconds, about ten times for a limit of 1 second, and
  // then the worker is served regardless. If he ceases to exist, the loop ends early.
  while (worker && !IsHandleWorkerConditionMet(worker->IsFillingFoodProcessor()) &&
         timer <= ProcessorsManager::MaxWaitingTime(ProcessorType)) {
    timer += HANDLE_WORKER_INTERVAL;
    co_await engine::Seconds(HANDLE_WORKER_INTERVAL);
  }
  handleWorkerFrameTask = {};  // he may leave inside the call, and the next one's turn begins
  if (worker) {
    worker->HandleProcessor(*this);
  } else {
    // Nobody is left to call RemoveWorker for him, so it is done here, or the queue would stand
    // still.
    RemoveWorker(worker);
  }
}

void ResourceProcessor::PlayProduceAnimation(bool play) {
  if (_animator && !WeakDevice::Is()) _animator->SetBool(PRODUCE, play);
}

const CustomerPointDetails* ResourceProcessor::NextCustomerMovePointDetails() const {
  return CustomerPoints ? CustomerPoints->GetNextCustomerMoveToPosition() : nullptr;
}

void ResourceProcessor::OnAreaEntered(engine::Body& visitor) {
  if (isEnteringOverworld || !MainPlayerController::IsPlayer(visitor)) return;
  PlayAreaAnim(true);
  // Noted before OnPlayerIn, which reports him to the controller, so that the number is what he
  // brought along.
  SetPlayerInitNum();
  OnPlayerIn();
}

void ResourceProcessor::OnAreaLeft(engine::Body& visitor) {
  if (isEnteringOverworld || !MainPlayerController::IsPlayer(visitor)) return;
  PlayAreaAnim(false);
  OnPlayerOut();
  // Comes after OnPlayerOut, so that the load logged is the one he leaves with.
  CheckIfLogInteract();
}

void ResourceProcessor::PlayAreaAnim(bool isPlay) {
  if (areaShower) areaShower->PlayAnimation(isPlay);
}

void ResourceProcessor::OnPlayerIn() {
  MainPlayerController::Instance()->OnEnterResourceProcessor(*this, ProduceItemId);
}

void ResourceProcessor::OnPlayerOut() {
  MainPlayerController::Instance()->OnExitResourceProcessor(*this, ProduceItemId);
}

void ResourceProcessor::SetPlayerInitNum() {
  initItemNum = MainPlayerController::Instance()->GetInHandItemNum();
}

void ResourceProcessor::CheckIfLogInteract() {
  // Reading the flag also clears it. ProcessorArea calls this too, so when he leaves both areas,
  // the first call logs the visit and the second finds nothing to log.
  if (std::exchange(MainPlayerController::Instance()->interactWithObject, false)) LogInteractWithObject();
}

void ResourceProcessor::LogInteractWithObject() const {
  // Maps count from 0 and stores from 1 in the log, so the first map gives names that begin with
  // "1_".
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  const std::string type = engine::ToLower(engine::EnumText(ProcessorType));
  Localytics::Log_InteractWithObject(type, initItemNum, MainPlayerController::Instance()->GetInHandItemNum(),
                                     customerNum, engine::Format("{0}_{1}", store, LoggedName()), 0, 0, 0);
}

void ResourceProcessor::OnEnterOverworld() {
  StopAllTasks();
  // Set before the goods go back to the pool, so that a save during the clearing can't replace the
  // last count with 0. The tasks are stopped first, which also ends a worker's wait.
  isEnteringOverworld = true;
  ReturnProducedObjectsToPool();
}

bool ResourceProcessor::IsSeenTo(int itemId) const {
  return IsWorkerHandling(itemId) || MainPlayerController::IsSeeingTo(*this, itemId);
}

}  // namespace game

#include "game/store/stations/CarProducer.h"

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/deliveries/ItemDeliveryConfigTable.h"
#include "game/store/deliveries/ItemDeliveryModelController.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/ResourceProcessorType.h"

namespace game {
namespace {

const engine::Registered<CarProducer> registeredCarProducer;

constexpr float kSecondsBetweenItems = 0.1f;
constexpr double kSecondsBetweenHorns = 80;  // or nobody listens any more

}  // namespace

engine::FieldList<CarProducer> CarProducer::Fields() {
  return ResourceProcessor::Fields() + engine::Fields<&CarProducer::UnlockResourceId, &CarProducer::carRef>();
}

void CarProducer::OnCreated() {
  ResourceProcessor::OnCreated();
  ProcessorType = ResourceProcessorType::CarProducer;
}

void CarProducer::Init() {
  ResourceProcessor::Init();
  const ItemDeliveryManager* deliveries = ItemDeliveryManager::Instance();
  if (deliveries) carPositionDetails = deliveries->GetCarPositionDetails(ProduceItemId);
  AddressableLoadManager::Instance().LoadSceneObject(
      carRef, {this, [this](const engine::Template& truck) { PlaceTruck(truck); }});
  ProducerManager::Instance().AddUnlockType(UnlockResourceId);
}

// ---- the truck

void CarProducer::PlaceTruck(const engine::Template& truck) {
  if (!carPositionDetails || isEnteringOverworld) return;
  engine::SceneObject& copy = truck->Copy(carPositionDetails->CarEnterPoint.Get());
  modelController = copy.Find<ItemDeliveryModelController>();
  if (!modelController) return copy.Destroy();
  modelController->SetCarProducer(this);
  copy.SetActive(false);
  StartCarEnterTimer();
}

bool CarProducer::CanProduce() const {
  return modelController && modelController->ItemCount() > 0;
}

bool CarProducer::CanHandleProducer(bool isFreeSlotAvailable) const {
  return isFreeSlotAvailable && ProducedItemNum() > 0 && !produceFrameTask;
}

void CarProducer::StartCarEnterTimer() {
  StopTask(carEnterFrameTask);
  StartTask(carEnterFrameTask, CarEnter());
}

engine::FrameTask CarProducer::CarEnter() {
  if (!std::exchange(modelController->IsFirstTime, false)) {
    co_await engine::Seconds(ItemDeliveryConfigTable::WaitTimeToCarEnter());
  }
  SendTruck();
}

void CarProducer::SendTruck() {
  modelController->Owner().SetActive(true);
  modelController->CarEnter();
}

void CarProducer::FillFullProducedItem() {
  if (!modelController || modelController->Owner().IsActive()) return;  // it is on its way
  StopTask(carEnterFrameTask);
  SendTruck();
}

// ---- unloading

void CarProducer::WelcomeTruck() {
  const double now = engine::Time::Now();
  if (ProducedItemNum() == 0 && now >= quietUntil_) {
    quietUntil_ = now + kSecondsBetweenHorns;
    framework::EventCenter::PostEvent<OnTruckHornEvent>();
  }
  StartUnloadCarItems();
}

void CarProducer::StartUnloadCarItems() {
  if (!produceFrameTask && CanProduce() && modelController->CanUnloadItem()) {
    StartTask(produceFrameTask, Unload());
  }
}

engine::FrameTask CarProducer::Unload() {
  const ResourceItemTransformer::Landed land(
      this, [this](engine::SceneObject& item) { producedObjects.Add(item); });
  while (CanProduce() && producedObjects.PredictNum() < maxProduceNum) {
    engine::SceneObject* item = modelController->PopNextItem();
    if (!item) continue;
    engine::SceneObject* slot = producedObjects.Reserve();
    StartTask(modelController->ResourceItemTransformerHandle()->MoveResourceItemToProcessor(
        item, slot, ProduceItemId, land));
    ProducerManager::Instance().AddAvailable(*this);
    co_await engine::Seconds(kSecondsBetweenItems);
  }
  co_await engine::Until([this] { return producedObjects.ComingNum() < 1; });
  produceFrameTask = {};
}

void CarProducer::OnReturnProducedObjects(int /*numDiff*/) {
  if (ProducedItemNum() == 0) ProducerManager::Instance().RemoveAvailable(*this);
  if (CanProduce()) framework::SceneObjectApi::DelayFrame(this, 1, [this] { StartUnloadCarItems(); });
}

void CarProducer::OnEnterOverworld() {
  ResourceProcessor::OnEnterOverworld();
  produceFrameTask = {};
  if (!modelController) return;
  modelController->PutAway();
  modelController = {};
}

}  // namespace game

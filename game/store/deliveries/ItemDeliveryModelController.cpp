#include "game/store/deliveries/ItemDeliveryModelController.h"

#include "framework/BvDebug.h"
#include "framework/SceneObjectApi.h"
#include "game/stage/ResourceItemManager.h"
#include "game/stage/ResourceObjectPool.h"
#include "game/store/deliveries/ItemDeliveryConfigTable.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/stations/CarProducer.h"

namespace game {
namespace {

const engine::Registered<ItemDeliveryModelController> registeredItemDeliveryModelController;

constexpr float kSecondsBeforeItLeaves = 0.2f;

}  // namespace

engine::FieldList<ItemDeliveryModelController> ItemDeliveryModelController::Fields() {
  return CharacterController::Fields() + engine::Fields<&ItemDeliveryModelController::itemsParent,
                                                        &ItemDeliveryModelController::loadsAtOnce>();
}

void ItemDeliveryModelController::CarEnter() {
  const CarPositionDetails* way = carProducer->Way();
  LoadCargo();
  Owner().SetPosition(way->CarEnterPoint->Position());
  UpdateRotation = false;
  MoveCharacter(way->CarWaitPoint->Position(), {}, {this, [this] {
                                                      canUnloadItem_ = true;
                                                      if (carProducer) carProducer->WelcomeTruck();
                                                    }});
}

void ItemDeliveryModelController::LoadCargo() {
  const ResourceItemManager* catalogue = ResourceItemManager::Instance();
  ResourceObjectPool* pool = ResourceObjectPool::Instance();
  if (!catalogue || !pool) return;
  const int itemId = carProducer->ProduceItemId;
  const auto load = [this](engine::SceneObject& item) {
    resourceObjects.push_back(&item);
    if (canUnloadItem_ && carProducer) carProducer->StartUnloadCarItems();  // it came late
  };
  const int itemNum = ItemDeliveryConfigTable::MaxCarryingCount() * loadsAtOnce;
  for (int i = 0; i < itemNum; ++i) {
    const auto place = catalogue->GetResourcePlacementInCar(itemId, i);
    pool->FetchObjectFromPool(itemId, *itemsParent, {this, load}, place.position, place.scale, place.angles);
  }
}

engine::SceneObject* ItemDeliveryModelController::PopNextItem() {
  if (resourceObjects.empty()) {
    framework::BvDebug::LogError("ItemDeliveryModelController.OnProduceItem: resourceObjectList.Count=0");
    return nullptr;
  }
  const auto item = resourceObjects.back();
  resourceObjects.pop_back();
  if (resourceObjects.empty()) {
    framework::SceneObjectApi::DelayCallback(this, kSecondsBeforeItLeaves, [this] { CarExit(); });
  }
  return item.Get();
}

void ItemDeliveryModelController::CarExit() {
  canUnloadItem_ = false;
  const auto leave = [this] {
    Owner().SetActive(false);
    if (carProducer) carProducer->StartCarEnterTimer();
  };
  MoveCharacter(carProducer->Way()->CarExitPoint->Position(), {}, {this, leave});
}

void ItemDeliveryModelController::PutAway() {
  StopAllTasks();  // it lives until the end of the frame, and would still arrive somewhere
  for (const auto& item : resourceObjects) {
    if (item && carProducer) ItemStock::ReturnToPool(carProducer->ProduceItemId, *item);
  }
  ResourceItemTransformerHandle()->ReturnMovingObjectsToPool();
  Owner().Destroy();
}

}  // namespace game

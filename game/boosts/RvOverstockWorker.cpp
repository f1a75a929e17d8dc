/*
 * Brings new goods to a shelf, puts in what fits, switches on its endless supply and walks back to
 * vanish. The steps hang together by callbacks: FillInTargetShelf orders the goods, TakeInHand
 * sets off with them, Fill unloads on arrival and GoHome ends it. The shelf may disappear during
 * any of these waits, so it is checked again after each. Leaving for the overworld breaks the
 * chain off.
 */
#include "game/boosts/RvOverstockWorker.h"

#include "framework/EventCenter.h"
#include "game/boosts/BoostsEvents.h"
#include "game/stage/StageEvents.h"
#include "game/store/goods/ItemStock.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RvOverstockWorker> registeredRvOverstockWorker;

constexpr float kSecondsOfJoy = 0.9f;

}  // namespace

engine::FieldList<RvOverstockWorker> RvOverstockWorker::Fields() {
  return CharacterController::Fields() + engine::Fields<&RvOverstockWorker::inHandItemsController>();
}

void RvOverstockWorker::OnCreated() {
  CharacterController::OnCreated();
  // Scales the speed the agent already has, so it must happen just once.
  _navMeshAgent->Speed *= GameConfigTable::WorkerMovementSpeedRatio();
}

void RvOverstockWorker::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &RvOverstockWorker::OnEnterOverworld>(this);
}

void RvOverstockWorker::FillInTargetShelf(int itemId) {
  const auto* stations = ProcessorsManager::Instance();
  targetShelf = stations ? stations->GetActiveShelf(itemId) : nullptr;
  // Without an active shelf there is nothing to carry, and the worker goes at once.
  if (!targetShelf) return Owner().Destroy();
  itemId_ = itemId;
  // The hand needs room for a full load before the goods arrive.
  inHandItemsController->SetInHandCapacity(targetShelf->MaxProduceNum());
  ItemStock::HandOutNew(
      itemId, &Owner(), targetShelf->MaxProduceNum(),
      {this, [this](const std::vector<engine::SceneObject*>& goods) { TakeInHand(goods); }});
}

void RvOverstockWorker::TakeInHand(const std::vector<engine::SceneObject*>& goods) {
  for (engine::SceneObject* item : goods) {
    const auto place = inHandItemsController->SetItemInHand(*item, itemId_);
    // Position and angles below are relative to the parent, so it is set first.
    item->SetParent(place.Parent.Get(), false);
    item->SetLocalPosition(place.Position);
    item->SetLocalAngles(place.Angles);
    inHandItemsController->OnAddItem();
  }
  if (!targetShelf) return GoHome();
  MoveCharacter(targetShelf->GetWorkerPoint(-1), {}, {this, [this] { StartTask(Fill()); }});
}

engine::FrameTask RvOverstockWorker::Fill() {
  // Counted on arrival, since the shelf may have changed meanwhile. With 10 in hand and 4 places
  // free, 4 are moved and 6 go back to the pool. A vanished shelf gives 0, so the loop never
  // touches it.
  const int missing = targetShelf ? targetShelf->GetAvailableConsumeItemNum() : 0;
  const auto goods = inHandItemsController->ReturnItemObjectsByTypeFromHand(itemId_, missing);
  const int count = static_cast<int>(goods.size());
  for (int i = 0; i < count; ++i) {
    StartTask(_resourceItemTransformer->MoveResourceItemToProcessor(
        goods[static_cast<size_t>(i)], targetShelf->ReturnFreeItemSlotPlace(), itemId_,
        {targetShelf.Get(),
         [shelf = targetShelf](engine::SceneObject& item) { shelf->AddConsumeObject(item); }},
        {i, count}));
  }
  // A little longer than one move takes, so the goods are in place before the supply is switched
  // on. With none moved there is no wait.
  if (count > 0) co_await engine::Seconds(_resourceItemTransformer->moveTime + 0.1f);
  inHandItemsController->ReturnItemsToPool();
  // Also reached when the shelf was full already: the supply was paid for and begins all the same.
  if (targetShelf) {
    targetShelf->ActivateInfiniteSupply();
    EventCenter::PostEvent<OnOverstockDeliveredEvent>();
    if (_animationController) _animationController->SetAnimation("Cheer");
    co_await engine::Seconds(kSecondsOfJoy);
  }
  GoHome();
}

void RvOverstockWorker::GoHome() {
  const engine::SceneObject* home = Owner().Parent();
  // The parent's place is home. Without a parent the target is where the worker stands, so it
  // still ends by being destroyed.
  MoveCharacter(home ? home->Position() : Owner().Position(), {}, {this, [this] { Owner().Destroy(); }});
}

void RvOverstockWorker::OnEnterOverworld() {
  // Tasks stop first, or Fill could go on with goods already returned. Those on the way and in
  // hand go to the pool before the worker is destroyed.
  StopAllTasks();
  _resourceItemTransformer->ReturnMovingObjectsToPool();
  inHandItemsController->ReturnItemsToPool();
  Owner().Destroy();
}

}  // namespace game

/*
 * Sends a worker to the shelf once its boost is paid for. The template is loaded on
 * OnRvOverstockActivated, and the copy gets the item and does the rest by itself. If loading fails
 * or the template holds no worker, the shelf is supplied directly.
 */
#include "game/boosts/RvOverstockWorkerSpawner.h"

#include "framework/EventCenter.h"
#include "game/boosts/RvOverstockWorker.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RvOverstockWorkerSpawner> registeredRvOverstockWorkerSpawner;

// The goods are paid, whoever brings them.
void SupplyAtOnce(int itemId) {
  // Does nothing when the item has no active shelf by now.
  const auto* stations = ProcessorsManager::Instance();
  if (Shelf* shelf = stations ? stations->GetActiveShelf(itemId) : nullptr) shelf->ActivateInfiniteSupply();
}

}  // namespace

void RvOverstockWorkerSpawner::OnStart() {
  // Asked once at the start: while switched off, no activation is heard here at all.
  if (!EnableFeatureTable::EnableRvOverstockBoost()) return;
  EventCenter::RegisterEvent<OnRvOverstockActivated, &RvOverstockWorkerSpawner::OnActivated>(this);
}

void RvOverstockWorkerSpawner::OnActivated(OnRvOverstockActivated& event) {
  // Copied out of the event, which may be gone when loading ends.
  const int itemId = event.ItemTypeId;
  AddressableLoadManager::Instance().LoadSceneObject(workerRef,
                                                     {this,
                                                      [this, itemId](const engine::Template& looks) {
                                                        // Made below this object, which is thereby the home
                                                        // the worker walks back to.
                                                        engine::SceneObject& made = looks->Copy(&Owner());
                                                        if (auto* worker = made.Find<RvOverstockWorker>())
                                                          return worker->FillInTargetShelf(itemId);
                                                        made.Destroy();
                                                        SupplyAtOnce(itemId);
                                                      },
                                                      [itemId] { SupplyAtOnce(itemId); }});
}

}  // namespace game

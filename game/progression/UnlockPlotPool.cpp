/*
 * Keeps pads by BuyObjectType: a fetch finds or makes the pool of that type and runs Init on the
 * pad laid under the target, and a return gives the pad back.
 */
#include "game/progression/UnlockPlotPool.h"

#include "game/progression/UnlockPlot.h"

namespace game {
namespace {

const engine::Registered<UnlockPlotPool> registeredUnlockPlotPool;

}  // namespace

void UnlockPlotPool::OnCreated() {
  MonoSingleton::OnCreated();
  AddRefs(unlockPlotRefs, &UnlockPlotRef::UnlockPlotType, &UnlockPlotRef::Ref);
}

void UnlockPlotPool::FetchPlotFromPool(BuyObjectType type, engine::SceneObject& target,
                                       const std::string& key, bool isInit) {
  Pool* pool = FindOrMakePool(type);
  if (!pool) return;
  // The key is captured by copy, so Init doesn't depend on how long the caller's string lives.
  pool->FetchObjectFromPool(target, {this, [=](UnlockPlot& plot) { plot.Init(key, isInit); }});
}

void UnlockPlotPool::ReturnPlotToPool(BuyObjectType type, UnlockPlot& plot) {
  Return(type, plot);
}

}  // namespace game

/*
 * Init signs up for the managers' reports and then starts a task that calls their Init one after
 * another. CheckIfAllInit counts the reports, and the one that completes the count releases those
 * who wait and sets off the time for settling. Leaving for the overworld ends all of this, a clean
 * reload only the starting of managers.
 */
#include "game/store/building/StoreManager.h"

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/stage/StageEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<StoreManager> registeredStoreManager;

constexpr float kSettlingSeconds = 2;

}  // namespace

void StoreManager::Init() {
  RemodelSystemManager::Instance().UpdateStatus();
  // Must come before the task starts: the first manager's Init runs at once, and may already
  // report from within.
  EventCenter::RegisterEvent<OnMangerBaseInStoreInitEvent, &StoreManager::CheckIfAllInit>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &StoreManager::OnEnterOverWorld>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &StoreManager::OnCleanReload>(this);
  StartTask(initFrameTask, C_DelayInitManagers());
}

engine::FrameTask StoreManager::C_DelayInitManagers() {
  // Goes by index and asks for the size each time, because managers may be added to the list
  // between two frames, which would make iterators invalid.
  for (size_t i = 0; i < managers.size(); ++i) {
    if (!managers[i]) {
      framework::BvDebug::LogErrorFormat("Managers", "null manager! index: {0}", i);
      // A gap costs no frame; the next manager starts in the same one.
      continue;
    }
    managers[i]->Init();
    co_await engine::NextFrame();
  }
}

void StoreManager::WaitUntilInitialized(engine::Callback<> callback) {
  if (isInit) {
    callback();
  } else {
    initCallback += std::move(callback);
  }
}

// Whoever is missing from the list won't report, and must not keep the store closed.
void StoreManager::CheckIfAllInit() {
  ++currInitManagerNum;
  // Only living managers count: with three in the list and one destroyed, the second report is
  // enough. Reports that come after the store is ready change nothing.
  if (isInit || currInitManagerNum != std::ranges::count_if(managers, &engine::Ref<AManagerBase>::Get))
    return;
  initCallback();
  isInit = true;
  framework::SceneObjectApi::DelayCallback(this, kSettlingSeconds, [this] { isAnimationStart = true; });
}

void StoreManager::OnEnterOverWorld() {
  // Also drops the pending end of the settling time, so the store doesn't count as settled any
  // more if it hadn't before.
  StopAllTasks();
}

void StoreManager::OnCleanReload() {
  StopTask(initFrameTask);
}

}  // namespace game

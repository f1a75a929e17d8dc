#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "game/stage/ManagerBase.h"

namespace game {

// Starts the managers of a store in their order, one a frame, and says when the store is ready.
class StoreManager : public ManagerBase<StoreManager> {
 public:
  // MartExpansionManager adds itself at the end.
  std::vector<engine::Ref<AManagerBase>> managers;

  static auto Fields() { return ManagerBase::Fields() + engine::Fields<&StoreManager::managers>(); }

  void Init() override;
  // Calls back at once when the store is ready.
  void WaitUntilInitialized(engine::Callback<> callback);

  // Every manager has said that it is ready. Still false while those who waited for it are called.
  bool IsInit() const { return isInit; }
  // What was there when the store was entered has settled: from now on, new things may make a show of it.
  bool IsAnimationStart() const { return isAnimationStart; }

 private:
  engine::FrameTask C_DelayInitManagers();
  void CheckIfAllInit();
  void OnEnterOverWorld();
  void OnCleanReload();

  engine::CallbackList<> initCallback;
  bool isInit = false;
  bool isAnimationStart = false;
  engine::TaskHandle initFrameTask;
  int currInitManagerNum = 0;
};

}  // namespace game

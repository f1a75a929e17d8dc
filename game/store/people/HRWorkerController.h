#pragma once

#include "game/growth/HRWorkerConfig.h"
#include "game/store/goods/ResourceHandler.h"
#include "game/store/people/HRTaskManager.h"

namespace game {

// A worker whom the store's office has hired. He takes one job after another: he fetches what is wanted, from
// several stations if need be, brings it, and gives the job back once he can do no more about it.
class HRWorkerController : public ResourceHandler {
 public:
  // He begins to work, and waits there when there is nothing to do.
  void InitHR(const glm::vec3& awaitPoint, HRWorkerConfig::Row data);
  void Init(const glm::vec3& awaitPoint) override { InitHR(awaitPoint, nullptr); }
  // Somebody new goes to that place first, says who he is, and only then begins to work.
  void Introduce(const glm::vec3& place);
  // His level has changed.
  void ApplyHRWorkerStats();

  bool BelongsToMap(MapName map) const { return boundWorkerData && boundWorkerData->Map() == map; }
  const HRTaskManager::Task& CurrentTask() const { return currentTask; }

  void HandleProcessor(ResourceProcessor& station) override;
  bool IsBringing(int itemId, const ResourceProcessor& station) const override;

  void OnDestroyed() override;

 protected:
  void ChooseNextState() override {}  // each step says what comes after it
  void DoAction() override;
  void OnEnterOverworld() override;

 private:
  enum class HRActionState {
    Standby = 1,
    PickUp = 2,
    WaitForPickUp = 3,
    DropOff = 4,
    RecycleTrashBin = 5,
    Introduction = 6
  };

  void GoOnWith(HRActionState state);
  void SayHello();
  void Standby();
  void BeginTask();
  void CompleteCurrentTask();

  // ---- fetching
  void BeginPickUpPhase();
  // Looks for the next station that has something for him, until he has enough or has to make do.
  void AdvancePickUpPhase(const ResourceProcessor* excluded = nullptr);
  void PickUp();
  void QueueForPickUp();
  void LeaveAfterPickUp();
  int GetPickUpRequestNum() const;
  float PatienceLeft() const;  // for goods that aren't there yet, in seconds

  // ---- delivering
  void DropOff();
  engine::FrameTask DropOffFillRoutine();
  void RecycleTrashBin();

  int GetCarriedNum() const;  // of what the job wants

  HRActionState hrState = HRActionState::Standby;
  HRTaskManager::Task currentTask;  // none while he stands by
  HRWorkerConfig::Row boundWorkerData;
  glm::vec3 helloPlace_{0};
  double lastPickUpSuccessTime = 0;  // or when he began to look for goods
  int pickUpItemCountBeforeInteract = 0;
};

}  // namespace game

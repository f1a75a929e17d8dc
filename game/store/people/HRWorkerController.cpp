/*
 * Leads a hired worker through his jobs: on standby he is given one, fetches its good, delivers it
 * and fetches again while there is demand. Leftovers and wrong goods go to the trash bin. GoOnWith
 * sets hrState, and DoAction starts the step that belongs to it; the steps share currentTask and
 * currentProcessor. The job comes from HRTaskManager and must go back through CompleteCurrentTask,
 * whichever way it ends.
 */
#include "game/store/people/HRWorkerController.h"

#include <algorithm>

#include "game/stage/MainCamera.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/Greeting.h"
#include "game/store/people/WorkerPool.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {
namespace {

const engine::Registered<HRWorkerController> registeredHRWorkerController;

constexpr float StandbyRetrySeconds = 0.5f;
constexpr float PickUpRetrySeconds = 0.5f;
constexpr float PickUpNoResourceSeconds = 5;  // then he makes do with what he has
constexpr float DropOffNoSpaceSeconds = 5;    // then he throws away what he has left
constexpr float DropOffPollSeconds = 0.1f;

}  // namespace

void HRWorkerController::InitHR(const glm::vec3& awaitPoint, HRWorkerConfig::Row data) {
  boundWorkerData = std::move(data);
  // Without a row his Key isn't set here, and with an empty Key ApplyHRWorkerStats leaves his
  // capacity and speed value as they are.
  if (boundWorkerData) {
    Key = boundWorkerData->ID();
    boundWorkerData->SetMapWorker(this);
  }
  startPos = awaitPoint;
  ApplyHRWorkerStats();
  // Must come before the first standby: the job of a worker who isn't registered would be taken
  // back as held by nobody.
  HRTaskManager::Instance().RegisterWorker(this);
  GoOnWith(HRActionState::Standby);
}

void HRWorkerController::Introduce(const glm::vec3& place) {
  helloPlace_ = place;
  // Gives his job back before the walk, so that others can do it while he introduces himself.
  CompleteCurrentTask();
  GoOnWith(HRActionState::Introduction);
}

void HRWorkerController::SayHello() {
  MoveCharacter(
      helloPlace_, {}, InThisStep([this] {
        if (const MainCamera* camera = MainCamera::Instance()) {
          // Half a turn from the camera's direction makes him face it: for a camera at 30 degrees
          // he turns to 210.
          TurnTo(glm::angleAxis(glm::radians(camera->LocalEulerAngles().y + 180), glm::vec3(0, 1, 0)));
        }
        auto* hello = Find<Greeting>();
        if (hello && boundWorkerData) hello->Say(boundWorkerData->GetLocalizeName());
        // Lasts as long as the greeting does, and passes even when there is nothing to say.
        After(Greeting::kSeconds, [this] { GoOnWith(HRActionState::Standby); });
      }));
}

void HRWorkerController::ApplyHRWorkerStats() {
  const HRSystemManager& office = HRSystemManager::Instance();
  if (!Key.empty()) {
    _inHandItemsController->SetInHandCapacity(office.GetWorkerStackValue(Key));
    upgradeSpeedValue = office.GetWorkerSpeedValue(Key);
  }
  SetWorkerSpeed();
}

void HRWorkerController::OnEnterOverworld() {
  ResourceHandler::OnEnterOverworld();
  // He isn't working any more, so his job becomes open for others.
  CompleteCurrentTask();
}

void HRWorkerController::OnDestroyed() {
  // Pool, row and task manager let go of him before the base class cleans up, as giving back the
  // job still uses his current station.
  if (WorkerPool* pool = WorkerPool::Instance()) pool->UnregisterActiveHRWorker(this);
  if (boundWorkerData) boundWorkerData->RemoveMapWorker();
  CompleteCurrentTask();
  ResourceHandler::OnDestroyed();
}

// ---- one step after another

void HRWorkerController::GoOnWith(HRActionState state) {
  // Set before the transition, so that DoAction finds the new state.
  hrState = state;
  StateTransition();
}

void HRWorkerController::DoAction() {
  switch (hrState) {
    case HRActionState::Standby: return Standby();
    case HRActionState::PickUp: return PickUp();
    // Only the pause is here; AdvancePickUpPhase decides whether his patience still lasts.
    case HRActionState::WaitForPickUp: After(PickUpRetrySeconds, [this] { AdvancePickUpPhase(); }); return;
    case HRActionState::DropOff: return DropOff();
    case HRActionState::RecycleTrashBin: return RecycleTrashBin();
    case HRActionState::Introduction: return SayHello();
  }
}

void HRWorkerController::Standby() {
  if (HRSystemManager::Instance().IsCurrStoreEnableHRSystem()) {
    // The ways back to standby have returned the old job already, so none is lost by being
    // overwritten.
    currentTask = HRTaskManager::Instance().TryAssignHighestPriorityTask();
  }
  auto* character = Find<Greeting>();
  if (currentTask) {
    if (character) character->GoToWork();
    return BeginTask();
  }
  // Checked after the search for a job, since a new one may need just what he is carrying.
  if (_inHandItemsController->InHandItemNum() > 0) return GoOnWith(HRActionState::RecycleTrashBin);
  const auto wait = [this] { After(StandbyRetrySeconds, [this] { StateTransition(); }); };
  // At his place he waits where he stands; otherwise he walks there first and waits then.
  if (IsNear(startPos, Owner().Position())) {
    if (character) character->PassTheTime();
    return wait();
  }
  MoveCharacter(startPos, {}, InThisStep(wait));
}

void HRWorkerController::BeginTask() {
  // Goods of another kind send him to the bin, and the job goes back from there. If he has only
  // the right good, he skips the fetching and delivers it.
  if (_inHandItemsController->HasItemsOtherThan(currentTask->ItemId)) {
    GoOnWith(HRActionState::RecycleTrashBin);
  } else if (GetCarriedNum() > 0) {
    GoOnWith(HRActionState::DropOff);
  } else {
    BeginPickUpPhase();
  }
}

// It was done, or nothing can be done about it now.
void HRWorkerController::CompleteCurrentTask() {
  // Stands before the check for a job, so that he leaves his station even when he has none.
  RemoveWorkerFromCurrentProcessor();
  if (!currentTask) return;
  currentTask->SetIsWorkerHandling(false);
  // The exchange empties currentTask as it hands the job over, so a second call does nothing more.
  HRTaskManager::Instance().ReturnTaskToList(std::exchange(currentTask, nullptr));
}

bool HRWorkerController::IsBringing(int itemId, const ResourceProcessor& station) const {
  return currentTask && currentTask->ItemId == itemId && currentTask->DropOffNode.Get() == &station;
}

int HRWorkerController::GetCarriedNum() const {
  // Needs a current job, like the fetching and delivering steps that use it.
  return _inHandItemsController->GetItemNumById(currentTask->ItemId);
}

// ---- fetching

void HRWorkerController::BeginPickUpPhase() {
  // His patience starts anew with each round of fetching.
  lastPickUpSuccessTime = engine::Time::Now();
  // Just asks whether there is any source at all; AdvancePickUpPhase searches again and keeps the
  // result. Without one he gives up at once instead of waiting.
  if (currentTask->FindPickUpNode(Owner().Position())) return AdvancePickUpPhase();
  CompleteCurrentTask();
  GoOnWith(HRActionState::Standby);
}

void HRWorkerController::AdvancePickUpPhase(const ResourceProcessor* excluded) {
  // He goes on while something is missing, a slot is free and his patience lasts. The station he
  // has just left is passed on as excluded; after a pause in WaitForPickUp none is, so he may
  // return to it.
  if (GetPickUpRequestNum() > 0 && PatienceLeft() > 0) {
    currentProcessor = currentTask->FindPickUpNode(Owner().Position(), excluded);
    return GoOnWith(currentProcessor ? HRActionState::PickUp : HRActionState::WaitForPickUp);
  }
  // Less than was wanted is still delivered; only with none of the good does he give the job back.
  if (GetCarriedNum() > 0) return GoOnWith(HRActionState::DropOff);
  CompleteCurrentTask();
  GoOnWith(HRActionState::Standby);
}

float HRWorkerController::PatienceLeft() const {
  // With the last success at second 10, he has 3 seconds left at second 13 - 1 = 12. Below zero it
  // is over.
  return PickUpNoResourceSeconds - static_cast<float>(engine::Time::Now() - lastPickUpSuccessTime);
}

int HRWorkerController::GetPickUpRequestNum() const {
  // With a demand of 8, 2 in hand and 4 free slots, 6 are missing and he asks for 4. If others
  // have brought enough meanwhile, the negative number becomes 0.
  const int missing = currentTask->GetRemainingDemand() - GetCarriedNum();
  return std::clamp(missing, 0, _inHandItemsController->GetFreeSlotNum());
}

// On his way he doesn't wait for anything, so it doesn't count.
void HRWorkerController::PickUp() {
  MoveCharcterToCurrentProcessor(currentTask->ItemId, InThisStep([this, start = engine::Time::Now()] {
                                   // Moves the last success along by the time of the walk. With a
                                   // success at 9, a start at 10 and an arrival at 13 it becomes
                                   // 12, so the 4 seconds he had at the start are still left.
                                   lastPickUpSuccessTime += engine::Time::Now() - start;
                                   QueueForPickUp();
                                 }));
}

void HRWorkerController::QueueForPickUp() {
  // The station may have gone while he was walking.
  if (!currentProcessor) return AdvancePickUpPhase();
  // Noted before anything is handed over, for LeaveAfterPickUp to see whether it was worth the
  // wait.
  pickUpItemCountBeforeInteract = GetCarriedNum();
  // Limits the time in the queue to what is left of his patience, and is set before he joins.
  After(PatienceLeft(), [this] { LeaveAfterPickUp(); });
  AddWorkerToCurrentProcessor();
}

void HRWorkerController::HandleProcessor(ResourceProcessor& station) {
  // Worked out again when it is his turn, as demand can change while he queues.
  requestResourceNum = std::min(GetPickUpRequestNum(), CountToTake());
  if (requestResourceNum < 1) return LeaveAfterPickUp();
  HandOver(station, requestResourceNum, currentTask->ItemId, InThisStep([this] { LeaveAfterPickUp(); }));
}

void HRWorkerController::LeaveAfterPickUp() {
  // Noted before he leaves it, because the next search is to pass it over.
  const engine::Ref<ResourceProcessor> station = currentProcessor;
  RemoveWorkerFromCurrentProcessor();
  // Only a real gain renews his patience. After a visit in vain the old time keeps running, so he
  // can't go round empty stations forever.
  if (GetCarriedNum() > pickUpItemCountBeforeInteract) lastPickUpSuccessTime = engine::Time::Now();
  AdvancePickUpPhase(station.Get());
}

// ---- delivering

void HRWorkerController::DropOff() {
  // Marks the job as handled from setting out until the delivery ends; CompleteCurrentTask clears
  // the mark if he is called away.
  currentTask->SetIsWorkerHandling(true);
  currentProcessor = currentTask->DropOffNode;
  MoveCharcterToCurrentProcessor(currentTask->ItemId,
                                 InThisStep([this] { StartTask(DropOffFillRoutine()); }));
}

engine::FrameTask HRWorkerController::DropOffFillRoutine() {
  // Ends when his hands are empty, the station is gone or nothing was taken for 5 seconds, about
  // 50 polls of 0.1. Each success sets the count back to 0 and goes on without a pause.
  for (float idleTime = 0; GetCarriedNum() > 0 && currentProcessor && idleTime < DropOffNoSpaceSeconds;) {
    const int before = GetCarriedNum();
    // Without demand he keeps his goods and waits, and this time counts as idle too.
    if (currentTask->GetRemainingDemand() > 0) {
      HandOver(*currentProcessor, 0, currentTask->ItemId);
    }
    if (GetCarriedNum() < before) {
      idleTime = 0;
    } else {
      idleTime += DropOffPollSeconds;
      co_await engine::Seconds(DropOffPollSeconds);
    }
  }
  currentTask->SetIsWorkerHandling(false);
  currentProcessor = {};
  if (GetCarriedNum() > 0) {
    // Leftovers go to the bin, which also ends the job. With empty hands he keeps it and fetches
    // more.
    GoOnWith(HRActionState::RecycleTrashBin);
  } else {
    BeginPickUpPhase();
  }
}

void HRWorkerController::RecycleTrashBin() {
  const auto goOn = [this] {
    CompleteCurrentTask();
    GoOnWith(HRActionState::Standby);
  };
  MoveToTrashBin(InThisStep([this, goOn] {
    // When no bin is reached there is nothing to hand over, but the job must still be given back.
    if (!currentProcessor) return goOn();
    HandOver(*currentProcessor, 0, -1, InThisStep(goOn));
  }));
}

}  // namespace game

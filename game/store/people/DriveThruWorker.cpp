/*
 * Ties a server to one drive-thru window and lets him change between standing there and working.
 * He and the window know each other: he reports when he comes in or goes out, and the window
 * starts or stops his waiting. When the waiting is over he reports out, and the state transition
 * decides what is next.
 */
#include "game/store/people/DriveThruWorker.h"

#include "game/store/stations/DriveThru.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<DriveThruWorker> registeredDriveThruWorker;

constexpr float kSecondsBetweenSearches = 0.5f;
constexpr float kSecondsAtWindow = 5;

}  // namespace

engine::FieldList<DriveThruWorker> DriveThruWorker::Fields() {
  return RestaurantServer::Fields() + engine::Fields<&DriveThruWorker::standingAngles>();
}

void DriveThruWorker::Init(const glm::vec3& startPosition) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  auto* window = stations ? stations->ReturnClosestDriveThruWithNoCashierSet(Owner().Position()) : nullptr;
  if (!window) {
    // Nothing has been set up yet, so the whole Init is tried again until a window is free.
    After(kSecondsBetweenSearches, [this, startPosition] { Init(startPosition); });
    return;
  }
  // The search returns a more general type; the cast relies on its finding nothing but
  // drive-thrus.
  targetDriveThru = static_cast<DriveThru*>(window);
  // Claimed before he sets out, so that another worker who searches meanwhile passes it over.
  targetDriveThru->IsCashierSet = true;
  targetDriveThru->driveThruWorker = this;
  RestaurantServer::Init(targetDriveThru->GetWorkerPoint(-1));
}

// There the window decides how long he stays.
void DriveThruWorker::MoveToStartPosition() {
  MoveCharacter(startPos, standingAngles, InThisStep([this] {
                  atStartPos = true;
                  currentState = ActionState::WaitForWork;
                  if (targetDriveThru) targetDriveThru->OnCashierIn();
                }));
}

void DriveThruWorker::StartWaiting() {
  // A new call starts the time again instead of adding a second task.
  StopWaiting();
  // At the window he stays five seconds; elsewhere half a second is enough before he looks again.
  waitFrameTask = After(atStartPos ? kSecondsAtWindow : kSecondsBetweenSearches, [this] {
    if (targetDriveThru) targetDriveThru->OnCashierOut();
    StateTransition();
  });
}

void DriveThruWorker::StopWaiting() {
  StopTask(waitFrameTask);
}

bool DriveThruWorker::IsServing(const FoodCounter& counter) const {
  return counter.IsForCars();
}

}  // namespace game

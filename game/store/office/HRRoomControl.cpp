/*
 * Ties the hired workers to the life of their room: they are spawned when it is created and
 * destroyed with it. In between it hands out places to wait.
 */
#include "game/store/office/HRRoomControl.h"

#include "framework/BvDebug.h"
#include "game/popups/SideMenu.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/WorkerPool.h"

namespace game {
namespace {

const engine::Registered<HRRoomControl> registeredHRRoomControl;

}  // namespace

engine::FieldList<HRRoomControl> HRRoomControl::Fields() {
  return UnlockObject::Fields() + engine::Fields<&HRRoomControl::spawnPoint, &HRRoomControl::helloPoint,
                                                 &HRRoomControl::awaitPoints>();
}

void HRRoomControl::OnCreated() {
  // Set before the spawning, so that the manager already knows the room by then.
  HRSystemManager::Instance().HRRoom = this;
  HRSystemManager::Instance().SpawnUnlockedWorkers();
  SideMenu::Refresh();
}

void HRRoomControl::OnDestroyed() {
  // The pool may be gone before the room is.
  if (WorkerPool* pool = WorkerPool::Instance()) pool->DestroyAllHRWorkers();
}

glm::vec3 HRRoomControl::GetAwaitPosition() {
  // The index only grows, so a point is given out once and empty entries are skipped. Of three
  // points with the second empty, callers get the first, the third, then the room's own position.
  while (takenAwaitPoints_ < awaitPoints.size()) {
    if (const auto& point = awaitPoints[takenAwaitPoints_++]) return point->Position();
  }
  framework::BvDebug::LogError("HRRoom awaitArea is empty");
  return Owner().Position();
}

}  // namespace game

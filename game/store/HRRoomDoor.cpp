/*
 * Counts the bodies in the doorway and holds the animator's flag true while there is at least one.
 * Where IsLED() is true, OnCreated removes the animator and turns the pivot to its open angles
 * instead.
 */
#include "game/store/HRRoomDoor.h"

#include "engine/base/WrittenTypes.h"
#include "game/ads/AdsManager.h"

namespace game {
namespace {

const engine::Registered<HRRoomDoor> registered;

}  // namespace

engine::FieldList<HRRoomDoor> HRRoomDoor::Fields() {
  return engine::Fields<&HRRoomDoor::animator, &HRRoomDoor::doorPivot, &HRRoomDoor::doorOpenAngles>();
}

void HRRoomDoor::OnCreated() {
  if (!AdsManager::Instance().IsLED()) return;
  if (animator) engine::SceneObject::Destroy(*animator);
  if (doorPivot) doorPivot->SetLocalAngles(doorOpenAngles);
}

void HRRoomDoor::OnAreaEntered(engine::Body& /*visitor*/) {
  Count(1);
}

void HRRoomDoor::OnAreaLeft(engine::Body& /*visitor*/) {
  Count(-1);
}

void HRRoomDoor::Count(int change) {
  // With a count the door stays open when one of two leaves: 2 becomes 1, still above 0.
  num += change;
  if (animator) animator->SetBool("IsOpen", num > 0);
}

}  // namespace game

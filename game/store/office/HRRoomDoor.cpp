/*
 * Poses the office door as open by setting its pivot to the angles kept in the data; without a
 * pivot nothing moves.
 */
#include "game/store/office/HRRoomDoor.h"

#include "engine/base/WrittenTypes.h"

namespace game {
namespace {

const engine::Registered<HRRoomDoor> registeredHRRoomDoor;

}  // namespace

engine::FieldList<HRRoomDoor> HRRoomDoor::Fields() {
  return SwingDoor::Fields() + engine::Fields<&HRRoomDoor::doorPivot, &HRRoomDoor::doorOpenAngles>();
}

void HRRoomDoor::StandOpen() {
  if (doorPivot) doorPivot->SetLocalAngles(doorOpenAngles);
}

}  // namespace game

/*
 * Adds to the swinging door two leaves that can be turned open without an animation.
 */
#include "game/store/building/StoreDoor.h"

#include "engine/base/WrittenTypes.h"

namespace game {
namespace {

const engine::Registered<StoreDoor> registeredStoreDoor;

}  // namespace

engine::FieldList<StoreDoor> StoreDoor::Fields() {
  // The base's fields come along, or the animator would be missing from the list.
  return SwingDoor::Fields() +
         engine::Fields<&StoreDoor::leftDoor, &StoreDoor::rightDoor, &StoreDoor::leftDoorOpenAngles,
                        &StoreDoor::rightDoorOpenAngles>();
}

// SwingDoor::OnCreated calls this on weak devices, after it has given up the animator. A leaf that
// isn't set is passed over.
void StoreDoor::StandOpen() {
  if (leftDoor) leftDoor->SetLocalAngles(leftDoorOpenAngles);
  if (rightDoor) rightDoor->SetLocalAngles(rightDoorOpenAngles);
}

}  // namespace game

/*
 * Counts who stands in the door instead of keeping a flag: when one of two visitors leaves, one
 * remains and the door stays open.
 */
#include "game/store/building/SwingDoor.h"

#include "game/terms/WeakDevice.h"

namespace game {

engine::FieldList<SwingDoor> SwingDoor::Fields() {
  return engine::Fields<&SwingDoor::animator>();
}

void SwingDoor::OnCreated() {
  if (!WeakDevice::Is()) return;
  // Goes first, so that it can't turn the leaves back; Count then has nothing left to animate.
  if (animator) engine::SceneObject::Destroy(*animator);
  StandOpen();
}

void SwingDoor::Count(int change) {
  num += change;
  if (animator) animator->SetBool("IsOpen", num > 0);
}

}  // namespace game

/*
 * The hooks and actions have empty bodies, and ShowPointer ends without waiting for a frame, so
 * visitors and map changes have no effect.
 */
#include "game/store/TrashBin.h"

namespace game {

void TrashBin::PlayAnimation(bool) {}
void TrashBin::ShowSideTutorialUi(bool) {}
void TrashBin::LogInteractWithObject() {}
void TrashBin::OnCreated() {}
void TrashBin::OnStart() {}
void TrashBin::OnDestroyed() {}
void TrashBin::OnAreaEntered(engine::Body&) {}
void TrashBin::OnAreaLeft(engine::Body&) {}
void TrashBin::OnChangeMap() {}
engine::FrameTask TrashBin::ShowPointer() {
  co_return;
}

}  // namespace game

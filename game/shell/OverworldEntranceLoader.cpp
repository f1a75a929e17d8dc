/*
 * Answers the request for the camera event by posting the unlock popup check directly, without
 * waiting for anything.
 */
#include "game/shell/OverworldEntranceLoader.h"

#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<OverworldEntranceLoader> registered;

}  // namespace

void OverworldEntranceLoader::PlayCameraEvent() {
  framework::EventCenter::PostEvent<CheckIfShowUnlockPopupEvent>();
}

}  // namespace game

// The player, other than his upgrades make him.

#include <algorithm>

#include "game/debug/DebugCommand.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

constexpr int kLeastHands = 3;
constexpr int kMostHands = 7;

// For the setters, which can do nothing without a player. The readers below look for him
// themselves and give an empty text when there is none.
MainPlayerController& Player() {
  return Needed(MainPlayerController::Instance());
}

void SetSpeed(int times) {
  Player().SetMoveSpeed(times);
}
void SetHands(int capacity) {
  // A number out of range is moved to the nearest limit: 1 becomes 3, and 20 becomes 7.
  Needed(Player().InHandItems()).SetInHandCapacity(std::clamp(capacity, kLeastHands, kMostHands));
}
std::string Hands() {
  const MainPlayerController* player = MainPlayerController::Instance();
  // Both the player and his InHandItems may be absent. DebugRow takes an empty text as no value
  // and leaves its field as it is.
  return player && player->InHandItems() ? std::to_string(player->InHandItems()->capacity) : "";
}
void SetCamera(int fieldOfView) {
  Player().SetCameraDistance(fieldOfView);
}
std::string Camera() {
  const MainPlayerController* player = MainPlayerController::Instance();
  return player ? std::to_string(player->ReturnCameraDistance()) : "";
}

// Only hands and camera can be read back. The row for walk gets no current value from here.
const DebugSection player{90,
                          "The player",
                          {{"walk", "So many times as fast", &SetSpeed},
                           {"hands", "How much he can carry", &SetHands, {.now = &Hands}},
                           {"camera", "How much the camera sees", &SetCamera, {.now = &Camera}}}};

}  // namespace
}  // namespace game

/*
 * Hands clothes and poses on to the player object in the picture, which the first call of either
 * method makes.
 */
#include "game/wardrobe/WardrobePlayerUi.h"

#include "game/wardrobe/WardrobePlayerObject.h"

namespace game {
namespace {

const engine::Registered<WardrobePlayerUi> registeredWardrobePlayerUi;

}  // namespace

void WardrobePlayerUi::InitPlayer(int headId, int outfitId, engine::Callback<> callback) {
  auto* player = CreateWardorbeObject<WardrobePlayerObject>();
  // Without a player object there is nothing to wait for, so the caller hears at once.
  player ? player->InitPlayer(headId, outfitId, std::move(callback)) : callback();
}

void WardrobePlayerUi::ChangePose(bool isPosing) {
  if (auto* player = CreateWardorbeObject<WardrobePlayerObject>()) player->ChangePose(isPosing);
}

}  // namespace game

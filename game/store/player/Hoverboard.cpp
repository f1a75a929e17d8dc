#include "game/store/player/Hoverboard.h"

#include "engine/scene/Blueprint.h"
#include "game/store/player/MainPlayerController.h"
#include "game/wardrobe/OutfitLoader.h"

namespace game {

void Hoverboard::Load(bool isPose) {
  if (board_) return;
  board_.Load(player_.hoverboardRef, {&player_, [this, isPose](const engine::Template& board) {
                                        hoverboardObj =
                                            &board->Copy(&player_.customController.outfitLoader->Owner());
                                        player_.OnHoverboardChanged(isPose);
                                      }});
}

void Hoverboard::PutAway() {
  board_.Release();
  if (hoverboardObj) hoverboardObj->Destroy();
  hoverboardObj = {};
}

}  // namespace game

#include "game/store/player/Hoverboard.h"

#include "game/stage/AddressableLoadManager.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/wardrobe/OutfitLoader.h"

namespace game {

void Hoverboard::Load(bool isPose) {
  if (std::exchange(isHoverboardLoaded, true)) return;
  AddressableLoadManager::Instance().LoadSceneObject(
      player_.hoverboardRef, {&player_, [this, isPose](const engine::Template& board) {
                                // The boost may have ended meanwhile, or a second one have begun.
                                if (!isHoverboardLoaded || hoverboardObj) return;
                                hoverboardObj = &board->Copy(&player_.customController.outfitLoader->Owner());
                                player_.OnHoverboardChanged(isPose);
                              }});
}

void Hoverboard::PutAway() {
  if (!std::exchange(isHoverboardLoaded, false)) return;
  if (hoverboardObj) hoverboardObj->Destroy();
  hoverboardObj = {};
  AddressableLoadManager::Instance().ReleaseSceneObject(player_.hoverboardRef);
}

}  // namespace game

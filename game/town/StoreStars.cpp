/*
 * Tints each star by its place in the row: at level 3, places 0, 1 and 2 are gold.
 */
#include "game/town/StoreStars.h"

#include "engine/ui/Image.h"

namespace game {
namespace {

const engine::Registered<StoreStars> registeredStoreStars;

}  // namespace

void StoreStars::Show(int level) {
  for (engine::SceneObject* star : Owner().Children()) {
    star->Find<engine::Image>()->Tint = star->SiblingIndex() < level ? star_gold : star_gray;
  }
}

}  // namespace game

#pragma once

namespace engine {
class SceneObject;
}

namespace game {

// Whether goods or cash change hands with the player who stands in the areas of that object.
bool IsTradingPlace(const engine::SceneObject& place);
// Where he stands like that; of several the one to whose middle he is nearest.
const engine::SceneObject* FindTradingPlaceOfPlayer();

}  // namespace game

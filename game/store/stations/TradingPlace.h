#pragma once

namespace engine {
class SceneObject;
}

namespace game {

// Whether goods or cash change hands with the player who stands in the areas of that object.
bool IsTradingPlace(const engine::SceneObject& place);
// The player stands somewhere like that, and not only at this one.
bool IsPlayerTradingBeside(const engine::SceneObject& place);

}  // namespace game

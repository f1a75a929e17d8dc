#pragma once

namespace engine {
class SceneObject;
}

namespace game {

// Whether goods or cash change hands with the player who stands in the areas of that object.
bool IsTradingPlace(const engine::SceneObject& place);
bool IsPlayerTradingBeside(const engine::SceneObject& place);  // he stands somewhere like that elsewhere
bool IsPlayerAtCash();  // that comes to him, or that he takes at a till

}  // namespace game

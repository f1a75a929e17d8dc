#pragma once

#include <glm/glm.hpp>

namespace engine {
class SceneObject;
}

namespace game {

// Whether something happens to the player who stands in the areas of that object: he pays, gives or takes
// goods, gets his cash or is taken elsewhere. Nothing else may open on him there.
bool IsBusyGround(const engine::SceneObject& place);
// One that is nearer to the place than `reach`; none when nobody has to stand so near.
const engine::SceneObject* FindBusyGround(const glm::vec3& place, float reach);
// Whether customers may come to stand nearer to the place than that, at a till or anywhere else.
bool IsInQueue(const glm::vec3& place, float reach);

}  // namespace game

#pragma once

namespace engine {

class SceneObject;

// Has the models on a stage made as fine as a camera shows them that draws into a texture: a little in each
// frame, until the workshop is idle.
void OrderCloseUps(const SceneObject& stage);

}  // namespace engine

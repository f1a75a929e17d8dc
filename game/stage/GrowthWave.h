#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Object.h"
#include "engine/scene/FrameTask.h"
#include "engine/scene/SceneObject.h"

namespace game {

// A new piece of the store doesn't stand there at once: its tiles and walls jump up one after the other,
// those near `start` first. What people bump into stands from the beginning.
engine::FrameTask GrowInWave(engine::Ref<engine::SceneObject> whole, glm::vec3 start);

// What has to make room for it hops away in the same order, and is destroyed. Nobody bumps into it any more.
engine::FrameTask LeaveInWave(engine::Ref<engine::SceneObject> whole, glm::vec3 start);

}  // namespace game

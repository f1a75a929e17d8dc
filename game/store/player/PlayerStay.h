#pragma once

#include "engine/scene/FrameTask.h"

namespace game {

// As long as the player is within that distance of the place. What comes up beside him leaves him alone until
// he goes from there: he stands there for something else. The bot never does.
engine::FrameTask PlayerStay(glm::vec3 place, float distance);

}  // namespace game

#pragma once

#include <glm/glm.hpp>

#include "engine/scene/FrameTask.h"

namespace game {

class AutoPlayTargets;
class AutoPlayWalk;

// Carries goods for the bot, between the stations that were chosen.
class AutoPlayCarrying {
 public:
  AutoPlayCarrying(AutoPlayWalk& walk, AutoPlayTargets& targets) : walk_(walk), targets_(targets) {}

  engine::FrameTask WalkToResourceConsumer();
  // Until his hands are full, or the next one takes too long.
  engine::FrameTask WalkToResourceProducer();
  // Around the station that he is at, for the others of its areas.
  engine::FrameTask CheckPutItemToProcessor();
  engine::FrameTask ThrowItems();
  engine::FrameTask WalkToCarDelivery();

 private:
  bool IsMoreToReceive();
  void StepAside();
  glm::vec3 ProducerPoint() const;

  AutoPlayWalk& walk_;
  AutoPlayTargets& targets_;
};

}  // namespace game

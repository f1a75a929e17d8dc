#pragma once

#include <optional>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

// Flies goods from where they are to where they go. The flights are frame tasks, which the caller starts on
// whoever has to stop them:
//
//   StartTask(transformer->MoveResourceItemToProcessor(&corn, slot, id, {this, [this](auto& corn) {...}}));
//
// The callback comes when something has landed, but not for what is destroyed on its way.
class ResourceItemTransformer : public engine::Component {
 public:
  using Landed = engine::Callback<engine::SceneObject&>;

  engine::Curve curve;             // how much higher than straight it flies, from 0 to 0 over the flight
  float moveTime = 0.5f;           // of a flight, in seconds
  float enlargeScaleRatio = 1.1f;  // its size meanwhile

  static engine::FieldList<ResourceItemTransformer> Fields();

  // One of several that set off together: they go one after another, and all have come when the time is over.
  struct Turn {
    int index;
    int count;
  };

  // Into hands, a basket, a box; its place there is as seen from that. What isn't said is (0, 0, 0), and
  // (1, 1, 1) for the scale.
  engine::FrameTask MoveResourceItemToContainer(engine::Ref<engine::SceneObject> resourceItem,
                                                engine::Ref<engine::SceneObject> container,
                                                std::optional<glm::vec3> position,
                                                std::optional<glm::vec3> angles,
                                                std::optional<glm::vec3> scale, Landed callback,
                                                Turn turn = {0, 1});
  // Onto the slot of a station, which it follows if that moves.
  engine::FrameTask MoveResourceItemToProcessor(engine::Ref<engine::SceneObject> resourceItem,
                                                engine::Ref<engine::SceneObject> targetPos, int itemId,
                                                Landed callback, Turn turn = {0, 1});
  // Those that are on their way to a station, when the store is left.
  void ReturnMovingObjectsToPool();

  // Between -180 and 180, by one turn more or less.
  static float CalculateRotateAngle(float angle);
  // Whether something flies just now, whoever sent it.
  static bool IsFlying(const engine::SceneObject& item);
  static int FlyingNum();

 private:
  struct MovingObject {
    engine::Ref<engine::SceneObject> object;
    int itemId;
  };

  std::vector<MovingObject> movingObjects;
};

}  // namespace game

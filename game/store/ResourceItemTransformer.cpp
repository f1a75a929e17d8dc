/*
 * Exposes three settings as fields and answers move requests without moving anything. Both tasks
 * end without calling `Landed` or `Turn`, and no object counts as flying.
 */
#include "game/store/ResourceItemTransformer.h"

namespace game {

namespace {
const engine::Registered<ResourceItemTransformer> registered;
}
engine::FieldList<ResourceItemTransformer> ResourceItemTransformer::Fields() {
  using T = ResourceItemTransformer;
  return engine::Fields<&T::curve, &T::moveTime, &T::enlargeScaleRatio>();
}
engine::FrameTask ResourceItemTransformer::MoveResourceItemToContainer(
    engine::Ref<engine::SceneObject>, engine::Ref<engine::SceneObject>, std::optional<glm::vec3>,
    std::optional<glm::vec3>, std::optional<glm::vec3>, Landed, Turn) {
  // Awaits nothing, but the keyword makes this a coroutine, which is what produces the FrameTask
  // to return.
  co_return;
}
engine::FrameTask ResourceItemTransformer::MoveResourceItemToProcessor(engine::Ref<engine::SceneObject>,
                                                                       engine::Ref<engine::SceneObject>, int,
                                                                       Landed, Turn) {
  co_return;
}
void ResourceItemTransformer::ReturnMovingObjectsToPool() {}
float ResourceItemTransformer::CalculateRotateAngle(float angle) {
  // The angle comes back unchanged: 270 stays 270, with no wrapping into another range.
  return angle;
}
bool ResourceItemTransformer::IsFlying(const engine::SceneObject&) {
  return false;
}

}  // namespace game

#include "game/store/goods/ResourceItemTransformer.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/PerRun.h"
#include "game/store/goods/ItemStock.h"
#include "game/terms/WeakDevice.h"

namespace game {

using engine::Ref;
using engine::SceneObject;

namespace {

const engine::Registered<ResourceItemTransformer> registeredResourceItemTransformer;

// Marks a thing as flying for as long as this lives. It may be sent somewhere else on its way: then it has
// two of these for a frame.
class Flight {
 public:
  explicit Flight(const SceneObject& item) : item_(item.GetId()) { ++(*flights)[item_]; }
  ~Flight() {
    if (--(*flights)[item_] == 0) flights->erase(item_);
  }
  Flight(const Flight&) = delete;
  Flight& operator=(const Flight&) = delete;

  static bool Has(const SceneObject& item) { return flights->contains(item.GetId()); }
  static int Num() { return static_cast<int>(flights->size()); }

 private:
  static inline engine::PerRun<std::unordered_map<engine::Object::Id, int>> flights;

  engine::Object::Id item_;
};

// Where something is between two places.
struct Way {
  glm::vec3 from;
  glm::vec3 fromAngles;
  glm::vec3 turn{0};

  Way(const glm::vec3& from, const glm::vec3& fromAngles, const std::optional<glm::vec3>& toAngles)
      : from(from), fromAngles(fromAngles) {
    if (!toAngles) return;
    for (int axis = 0; axis < 3; ++axis) {
      turn[axis] = ResourceItemTransformer::CalculateRotateAngle((*toAngles)[axis] - fromAngles[axis]);
    }
  }

  // The higher it flies, the higher the arc; low down there is one all the same.
  glm::vec3 At(float part, const glm::vec3& to, const engine::Curve& curve) const {
    constexpr float kLeastArc = 1;
    glm::vec3 place = glm::mix(from, to, std::min(part, 1.0f));
    place.y += std::max(place.y, kLeastArc) * curve.At(part);
    return place;
  }
  glm::vec3 AnglesAt(float part) const { return fromAngles + turn * part; }
};

// How far one of several is when that part of the time is over.
float PartOf(const ResourceItemTransformer::Turn& turn, float part) {
  if (turn.count < 2) return part;
  constexpr float kLongestDelay = 0.45f;
  const float delay = std::min(kLongestDelay, 0.1f * static_cast<float>(turn.count - 1));
  const float own = delay * static_cast<float>(turn.index) / static_cast<float>(turn.count - 1);
  return std::clamp((part - own) / (1 - delay), 0.0f, 1.0f);
}

// Lets something that lies on its slot give way and spring back, as long as it lies there.
engine::FrameTask Settle(Ref<SceneObject> item) {
  constexpr float kSeconds = 0.24f;
  static const engine::Curve height{{0, 1}, {0.3f, 0.78f}, {0.65f, 1.1f}, {1, 1}};
  const SceneObject* slot = item ? item->Parent() : nullptr;
  for (float elapsed = 0; item && item->Parent() == slot && !Flight::Has(*item);) {
    elapsed += engine::Time::Delta();
    const float size = elapsed < kSeconds ? height.At(elapsed / kSeconds) : 1;
    item->SetLocalScale({2 - size, size, 2 - size});
    if (elapsed >= kSeconds) co_return;
    co_await engine::NextFrame();
  }
}

}  // namespace

engine::FieldList<ResourceItemTransformer> ResourceItemTransformer::Fields() {
  using T = ResourceItemTransformer;
  return engine::Fields<&T::curve, &T::moveTime, &T::enlargeScaleRatio>();
}

engine::FrameTask ResourceItemTransformer::MoveResourceItemToContainer(
    Ref<SceneObject> resourceItem, Ref<SceneObject> container, std::optional<glm::vec3> position,
    std::optional<glm::vec3> angles, std::optional<glm::vec3> scale, Landed callback, Turn turn) {
  const Ref self(this);  // the caller may outlive it
  if (!resourceItem || !container) co_return;
  resourceItem->SetParent(container.Get());
  const glm::vec3 to = position.value_or(glm::vec3(0));
  if (!WeakDevice::Is()) {
    const Flight flight(*resourceItem);
    const Way way(resourceItem->LocalPosition(), resourceItem->LocalAngles(), angles);
    resourceItem->SetLocalScale(glm::vec3(enlargeScaleRatio));
    for (float elapsed = 0; self && elapsed < moveTime;) {
      elapsed += engine::Time::Delta();
      const float part = PartOf(turn, elapsed / moveTime);
      resourceItem->SetLocalPosition(way.At(part, to, curve));
      resourceItem->SetLocalAngles(way.AnglesAt(part));
      co_await engine::NextFrame();
      if (!resourceItem) co_return;
      if (resourceItem->Parent() != container.Get()) {  // taken out again before it has come
        callback(*resourceItem);
        co_return;
      }
    }
  }
  resourceItem->SetLocalPosition(to);
  resourceItem->SetLocalAngles(angles.value_or(glm::vec3(0)));
  resourceItem->SetLocalScale(scale.value_or(glm::vec3(1)));
  callback(*resourceItem);
}

engine::FrameTask ResourceItemTransformer::MoveResourceItemToProcessor(Ref<SceneObject> resourceItem,
                                                                       Ref<SceneObject> targetPos, int itemId,
                                                                       Landed callback, Turn turn) {
  const Ref self(this);
  if (!resourceItem) co_return;
  const bool isFlying = targetPos && !WeakDevice::Is();
  if (isFlying) {
    const Flight flight(*resourceItem);
    movingObjects.push_back({resourceItem, itemId});
    resourceItem->SetParent(nullptr);
    const Way way(resourceItem->Position(), resourceItem->Angles(), targetPos->Angles());
    resourceItem->SetLocalScale(glm::vec3(enlargeScaleRatio));
    for (float elapsed = 0; self && targetPos && elapsed < moveTime;) {
      elapsed += engine::Time::Delta();
      const float part = PartOf(turn, elapsed / moveTime);
      resourceItem->SetPosition(way.At(part, targetPos->Position(), curve));
      resourceItem->SetAngles(way.AnglesAt(part));
      co_await engine::NextFrame();
      if (!resourceItem || resourceItem->Parent()) co_return;  // gone, or back in the pool
    }
    if (self) {
      std::erase_if(movingObjects, [&](const MovingObject& moving) {
        return !moving.object || moving.object == resourceItem;
      });
    }
  }
  if (!targetPos) {
    ItemStock::ReturnToPool(itemId, *resourceItem);
    co_return;
  }
  resourceItem->SetParent(targetPos.Get(), false);
  resourceItem->SetLocalPosition({0, 0, 0});
  resourceItem->SetLocalAngles({0, 0, 0});
  resourceItem->SetLocalScale({1, 1, 1});
  callback(*resourceItem);
  if (isFlying) co_await Settle(resourceItem);
}

void ResourceItemTransformer::ReturnMovingObjectsToPool() {
  for (const MovingObject& moving : std::exchange(movingObjects, {})) {
    if (moving.object) ItemStock::ReturnToPool(moving.itemId, *moving.object);
  }
}

float ResourceItemTransformer::CalculateRotateAngle(float angle) {
  if (angle > 180) return angle - 360;
  if (angle < -180) return angle + 360;
  return angle;
}

int ResourceItemTransformer::FlyingNum() {
  return Flight::Num();
}

bool ResourceItemTransformer::IsFlying(const SceneObject& item) {
  return Flight::Has(item);
}

}  // namespace game

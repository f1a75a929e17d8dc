#pragma once

#include "engine/scene/Component.h"
#include "engine/walk/Area.h"

namespace game {

class ResourceProcessor;

// Where one of several goods of a station is brought or taken.
class ItemArea : public engine::Component {
 public:
  int itemId = -1;                               // one area for each good
  engine::Ref<engine::SceneObject> workerPoint;  // where workers stand for it
  engine::Ref<engine::Area> areaCollider;        // on this object

  static auto Fields() {
    return engine::Fields<&ItemArea::itemId, &ItemArea::workerPoint, &ItemArea::areaCollider>();
  }

  int ItemId() const { return itemId; }
  engine::SceneObject* WorkerPoint() const { return workerPoint.Get(); }

  // Players are heard from now on.
  void Init(ResourceProcessor& station);

  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  engine::Ref<ResourceProcessor> resourceProcessor;
};

}  // namespace game

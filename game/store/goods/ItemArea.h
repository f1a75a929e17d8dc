#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/walk/Area.h"

namespace game {

class ResourceProcessor;

// Where one of several goods of a station is brought or taken.
class ItemArea : public engine::Component {
 public:
  int itemId = -1;
  engine::Ref<engine::SceneObject> workerPoint;  // where workers stand for it
  engine::Ref<engine::Area> areaCollider;        // on the same object

  static auto Fields() {
    return engine::Fields<&ItemArea::itemId, &ItemArea::workerPoint, &ItemArea::areaCollider>();
  }

  int ItemId() const { return itemId; }
  ResourceProcessor* Station() const { return resourceProcessor.Get(); }
  engine::SceneObject* WorkerPoint() const { return workerPoint.Get(); }

  // From now on it hears who comes.
  void Init(ResourceProcessor& station);

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  engine::Ref<ResourceProcessor> resourceProcessor;
};

// The areas of a station, one for each of its goods.
class ItemAreaDict {
 public:
  ItemAreaDict() = default;
  ItemAreaDict(const std::vector<engine::Ref<ItemArea>>& areas, ResourceProcessor& station);

  glm::vec3 GetWorkPoint(int itemId, const glm::vec3& defaultPosition) const;
  // None when that good has no area.
  ItemArea* Find(int itemId) const;

 private:
  engine::OrderedMap<int, engine::Ref<ItemArea>> itemAreaDict;
};

}  // namespace game

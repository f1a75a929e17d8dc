#pragma once

#include "engine/scene/Component.h"
#include "engine/walk/Area.h"

namespace game {

class ResourceProcessor;

// A second area of a station, around all of it.
class ProcessorArea : public engine::Component {
 public:
  engine::Ref<engine::Area> areaCollider;  // on this object

  static auto Fields() { return engine::Fields<&ProcessorArea::areaCollider>(); }

  // Players are heard from now on.
  void SetResourceProcessor(ResourceProcessor& station);
  void PlayAreaAnimation(bool isEnter);

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  engine::Ref<ResourceProcessor> resourceProcessor;
};

}  // namespace game

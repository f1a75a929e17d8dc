#pragma once

#include <vector>

#include "engine/picture/Particles.h"
#include "engine/scene/Component.h"
#include "engine/scene/FrameTask.h"

namespace game {

// The house of a store in the town, beside its StoreNode: it grows with what is bought there, and more and
// more stands around it. What has come since it was seen last comes before everybody's eyes.
class StoreHouse : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> House;
  std::vector<engine::Ref<engine::SceneObject>> Additions;  // in the order in which they come
  engine::Ref<engine::Particles> Sparkles;                  // around what is new

  static auto Fields() {
    return engine::Fields<&StoreHouse::House, &StoreHouse::Additions, &StoreHouse::Sparkles>();
  }

  void ShowProgress();

 private:
  void Show(float progress);
  engine::FrameTask Grow(float from, float to);

  engine::TaskHandle growing_;
};

}  // namespace game

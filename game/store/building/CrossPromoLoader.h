#pragma once

#include <vector>

#include "engine/scene/HeldAsset.h"

namespace game {

// The place in a store for the sign of another game. What else stands there is only seen without one.
class CrossPromoLoader : public engine::Component {
 public:
  std::vector<engine::Ref<engine::SceneObject>> hideSceneObjects;
  engine::TemplateRef signRef;
  glm::vec3 fixedPlotPosition{0};  // from the sign, for a store where it would be in the way

  static engine::FieldList<CrossPromoLoader> Fields();

  void OnStart() override;

 private:
  void Place(const engine::Template& sign);

  engine::HeldTemplate sign_;
};

}  // namespace game

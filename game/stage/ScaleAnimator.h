#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

namespace game {

// Changes how large its object is, and leaves it as it was when it goes.
class ScaleAnimator : public engine::Component {
 public:
  static engine::FieldList<ScaleAnimator> Fields() { return {}; }

  void OnCreated() override;
  void OnDestroyed() override;

 protected:
  // The store is left.
  virtual void OnChangeMap();
  engine::FrameTask C_ScaleAnim(int frameNum, glm::vec3 target);

  glm::vec3 fullScale{1};
};

}  // namespace game

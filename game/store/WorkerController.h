#pragma once

#include <string>

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"

namespace game {

// Somebody who works in the store.
class WorkerController : public engine::Component {
 public:
  std::string Key;                // of the node that hired him
  engine::TemplateRef ObjectRef;  // what he was made from, held until he is gone

  static engine::FieldList<WorkerController> Fields() { return {}; }

  // He begins to work.
  virtual void Init(const glm::vec3& /*startPosition*/) {}
};

}  // namespace game

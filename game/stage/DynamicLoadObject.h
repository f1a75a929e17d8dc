#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"

namespace game {

// For what was made of a template that was loaded for it: lets go of the template with itself.
class DynamicLoadObject : public engine::Component {
 public:
  engine::TemplateRef objRef;  // its own

  static auto Fields() { return engine::Fields<&DynamicLoadObject::objRef>(); }

  void OnDestroyed() override;
};

}  // namespace game

#pragma once

#include "engine/picture/Model.h"
#include "engine/scene/Component.h"

namespace engine {

// What the models below its object are painted in, where they have such slots and don't choose a colour
// themselves: a house of the same walls in the colours of its owner. The nearest scheme above a model counts.
class ColorScheme : public Component {
 public:
  SlotColors Colors;

  static auto Fields() { return engine::Fields<&ColorScheme::Colors>(); }

  // Nothing happens without a scheme above it.
  static void Paint(Model& model);
  // For what is no model, but is to be seen before them.
  static std::optional<Color> Find(const SceneObject& object, std::string_view slot);
};

}  // namespace engine

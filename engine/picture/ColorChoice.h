#pragma once

#include <vector>

#include "engine/picture/Model.h"
#include "engine/scene/Component.h"

namespace engine {

// Paints the model beside it in one of several ways each time it appears, so that a crowd made from one
// template isn't all alike.
class ColorChoice : public Component {
 public:
  std::vector<SlotColors> Choices;

  static auto Fields() { return engine::Fields<&ColorChoice::Choices>(); }

  void OnEnabled() override;
};

}  // namespace engine

#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Touch.h"

namespace game {

// For buttons that lie over the store, some of them where a thumb steers. A finger that moves on one of them
// means the stick, not the button.
class StickBelow : public engine::Component, public engine::IDraggable {
 public:
  static auto Fields() { return engine::NoFields<StickBelow>(); }

  void OnDragBegan(const engine::Touch& touch) override;
  void OnDragged(const engine::Touch& /*touch*/, const glm::vec2& /*moved*/) override {}
};

}  // namespace game

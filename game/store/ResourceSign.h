#pragma once

#include "engine/ui/Image.h"

namespace game {

// The icon of a good.
class ResourceSign : public engine::Component {
 public:
  engine::Ref<engine::Image> spriteRenderer;
  int itemId = -1;

  static auto Fields() { return engine::Fields<&ResourceSign::spriteRenderer, &ResourceSign::itemId>(); }

  void OnStart() override;
  void OnDestroyed() override;
};

}  // namespace game

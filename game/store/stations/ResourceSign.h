#pragma once

#include "engine/ui/Image.h"

namespace game {

// Shows the icon of a good.
class ResourceSign : public engine::Component {
 public:
  static constexpr bool kIsForEyes = true;

  engine::Ref<engine::Image> spriteRenderer;
  int itemId = -1;

  static auto Fields() { return engine::Fields<&ResourceSign::spriteRenderer, &ResourceSign::itemId>(); }

  void SetImage(int newItemId);

  void OnStart() override { SetImage(itemId); }
};

}  // namespace game

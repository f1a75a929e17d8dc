#pragma once

#include "engine/ui/Image.h"

namespace game {

// Shows the icon of a good, and holds it as long as it does.
class ResourceSign : public engine::Component {
 public:
  engine::Ref<engine::Image> spriteRenderer;
  int itemId = -1;

  static auto Fields() { return engine::Fields<&ResourceSign::spriteRenderer, &ResourceSign::itemId>(); }

  void SetImage(int newItemId);

  void OnStart() override;
  void OnDestroyed() override { Release(); }

 private:
  void Load();
  void Release();

  bool isHeld_ = false;
};

}  // namespace game

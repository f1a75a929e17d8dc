#pragma once

#include "engine/scene/HeldAsset.h"
#include "engine/ui/Icon.h"

namespace game {

// Lies on one of several fields side by side, and shows which good belongs there.
class FieldPicture : public engine::Component {
 public:
  static constexpr bool kIsForEyes = true;

  int itemId = -1;

  static auto Fields() { return engine::Fields<&FieldPicture::itemId>(); }

  void OnStart() override;

 private:
  engine::HeldAsset<engine::Icon> picture_;
};

}  // namespace game

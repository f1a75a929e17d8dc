#pragma once

#include "engine/ui/Label.h"

namespace game {

// How long the starter pack is still on offer.
class StarterPackTimer : public engine::Component {
 public:
  engine::Ref<engine::Label> text;

  static auto Fields() { return engine::Fields<&StarterPackTimer::text>(); }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void ShowTimeLeft();
};

}  // namespace game

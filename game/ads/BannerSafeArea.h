#pragma once

#include "engine/scene/Component.h"

namespace game {

// Keeps its object off notches and round corners, and, where it shall, off the lowest tenth of the screen,
// which is the banner's. Nothing in the game uses it yet.
class BannerSafeArea : public engine::Component {
 public:
  bool shouldApplyBannerArea = false;

  static auto Fields() { return engine::Fields<&BannerSafeArea::shouldApplyBannerArea>(); }

  void OnCreated() override { ApplyBannerSafeArea(); }
  void ApplyBannerSafeArea();
};

}  // namespace game

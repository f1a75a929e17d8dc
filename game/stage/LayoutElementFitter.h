#pragma once

#include "engine/ui/Arrangements.h"

namespace game {

// Lets a widget of a row or column be as wide, or as high, as the whole screen.
// Nothing in the game uses it yet.
class LayoutElementFitter : public engine::Component {
 public:
  bool fitWidth = true;
  bool fitHeight = false;

  static auto Fields() {
    return engine::Fields<&LayoutElementFitter::fitWidth, &LayoutElementFitter::fitHeight>();
  }

  void FitToCanvasIgnoreScaler();

  void OnStart() override { FitToCanvasIgnoreScaler(); }
};

}  // namespace game

#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "game/stage/MainMenuButton.h"

namespace game {

// Everything that takes on the colours of the button on the same object. Nothing in the game uses it yet.
class MultiTargetGraphics : public engine::Component {
 public:
  std::vector<engine::Ref<engine::Widget>> targetGraphics;

  static auto Fields() { return engine::Fields<&MultiTargetGraphics::targetGraphics>(); }

  const std::vector<engine::Ref<engine::Widget>>& TargetGraphics() const { return targetGraphics; }
};

// A button of several parts. Without its MultiTargetGraphics it shows no colours at all.
template <class Base>
class MultiGraphics : public Base {
 public:
  static auto Fields() { return Base::Fields() + engine::NoFields<MultiGraphics>(); }

 protected:
  void ShowState(engine::ButtonState state, bool isAtOnce) override {
    const auto* graphics = this->template Find<MultiTargetGraphics>();
    if (!graphics) return;
    for (const auto& graphic : graphics->TargetGraphics()) {
      if (graphic) graphic->FadeTo(this->Colors.Of(state), isAtOnce ? 0 : this->Colors.FadeSeconds);
    }
  }
};

class MultiGraphicsButton : public MultiGraphics<engine::Button> {
 public:
  static auto Fields() { return MultiGraphics::Fields() + engine::NoFields<MultiGraphicsButton>(); }
};

class MultiGraphicsMainMenuButton : public MultiGraphics<MainMenuButton> {
 public:
  static auto Fields() { return MultiGraphics::Fields() + engine::NoFields<MultiGraphicsMainMenuButton>(); }
};

}  // namespace game

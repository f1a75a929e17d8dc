#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Rect.h"

namespace engine {

class Widget;

// What holds for a widget because of those above it.
struct RectScope {
  FlatTransform place;  // from its own space to the screen
  Region clip;          // on the screen
  float opacity = 1;
  bool isDull = false;  // it can't be pressed now
  bool takesTouches = true;
  int order = 0;
};

// A component that has a say in how its object's rectangle and those below it are laid out or shown.
class RectPart : public Component {
 public:
  static constexpr bool kIsForEyes = true;

  Rect& Place() const { return Rect::Of(Owner()); }

  // Sets the fields of the own rectangle, before it is settled.
  virtual void Fit(Rect& /*rect*/) {}
  // Sets the fields of those right below, after it.
  virtual void Arrange(Rect& /*rect*/) {}
  // None when there is nothing to be seen of it.
  virtual Widget* AsWidget() { return nullptr; }
  // How large the widget would like to be when it may be that wide; a side below 0 doesn't matter to it.
  virtual glm::vec2 Wish(float /*width*/) { return {-1, -1}; }
  // What changes for the object and all below it, and what only for those below.
  virtual void Enter(RectScope& /*scope*/) {}
  virtual void EnterBelow(RectScope& /*scope*/) {}

  static FieldList<RectPart> Fields() { return {}; }
};

}  // namespace engine

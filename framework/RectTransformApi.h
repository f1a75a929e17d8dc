#pragma once

#include "engine/ui/Rect.h"

namespace framework {

// Changes one number of a widget's place and leaves the other ones. Nothing in the game uses it yet.
class RectTransformApi {
 public:
  using Rect = engine::Rect;

  static void SetX(Rect& rt, float x) { rt.Position.x = x; }
  static void SetY(Rect& rt, float y) { rt.Position.y = y; }
  static void AddVector(Rect& rt, const glm::vec2& offset) { rt.Position += offset; }

  // How far its sides are inside those of the anchors.
  static void SetLeft(Rect& rt, float left) { rt.SetMinOffset({left, rt.MinOffset().y}); }
  static void SetBottom(Rect& rt, float bottom) { rt.SetMinOffset({rt.MinOffset().x, bottom}); }
  static void SetRight(Rect& rt, float right) { rt.SetMaxOffset({-right, rt.MaxOffset().y}); }
  static void SetTop(Rect& rt, float top) { rt.SetMaxOffset({rt.MaxOffset().x, -top}); }

  // Added to what the anchors span.
  static void SetWidth(Rect& rt, float width) { rt.Size.x = width; }
  static void SetHeight(Rect& rt, float height) { rt.Size.y = height; }

  static void SetAnchorXMin(Rect& rt, float xMin) { rt.Anchor.min.x = xMin; }
  static void SetAnchorYMin(Rect& rt, float yMin) { rt.Anchor.min.y = yMin; }
  static void SetAnchorXMax(Rect& rt, float xMax) { rt.Anchor.max.x = xMax; }
  static void SetAnchorYMax(Rect& rt, float yMax) { rt.Anchor.max.y = yMax; }
};

}  // namespace framework

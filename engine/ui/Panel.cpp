/*
 * Draws the plate in a single call, with an edge and a shadow that shrink as it is pressed down.
 */
#include "engine/ui/Panel.h"

#include "engine/ui/drawing/Painter.h"

namespace engine {
namespace {

const Registered<Panel> registeredPanel;

constexpr Color kShadow{0.25f, 0.19f, 0.29f, 0.2f};

// White gets a hint of violet, strong colours get a good deal darker.
Color ShadeOf(const Color& color) {
  // 0 for white and grey, 1 for pure red, so that `dark` goes from 1 down to 0.7.
  const float strength = std::max({color.r, color.g, color.b}) - std::min({color.r, color.g, color.b});
  const float dark = 1 - 0.3f * strength;
  return color * Color{0.85f * dark, 0.83f * dark, 0.9f * dark, 1};
}

}  // namespace

void Panel::Draw(Painter& painter, const Region& area, const Color& tint) {
  // With Raised at 7, pressing fully takes the edge from 7 to 0 and the shadow from 14 to 7.
  painter.DrawPlate(area, {.color = tint,
                           .radius = Radius,
                           .edgeHeight = Raised * (1 - Sunk),
                           .edgeColor = Side ? *Side * CurrentFade() : ShadeOf(tint),
                           .shadow = Raised * 2 * (1 - Sunk * 0.5f),
                           .shadowColor = kShadow.WithAlpha(kShadow.a * tint.a)});
}

}  // namespace engine

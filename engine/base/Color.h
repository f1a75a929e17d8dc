#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// As screens and pickers give it (sRGB), each part from 0 to 1.
struct Color {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;

  // "#RRGGBB" or "#RRGGBBAA".
  static std::optional<Color> Parse(std::string_view text);
  // The alpha only when there is some to see.
  std::string ToText() const;

  // For sums of light, which need parts in proportion to it.
  Color ToLinear() const;
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  constexpr bool operator==(const Color&) const = default;
  friend constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
};

// From the first colour at 0 to the second at 1, and no further.
Color Mix(Color from, Color to, float part);

}  // namespace engine

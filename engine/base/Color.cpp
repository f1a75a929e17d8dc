/*
 * Turns colours into hex text and back, makes them linear and blends them. Text holds two hex
 * digits for each part, scaled by 255.
 */
#include "engine/base/Color.h"

#include <charconv>

namespace engine {

std::optional<Color> Color::Parse(std::string_view text) {
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  text.remove_prefix(1);
  // Starting from 1 leaves the alpha full when there are six digits: "#FF0000" gives 1, 0, 0, 1.
  std::array<float, 4> parts{1, 1, 1, 1};
  for (size_t i = 0; i * 2 < text.size(); ++i) {
    const std::string_view digits = text.substr(i * 2, 2);
    unsigned byte = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), byte, 16);
    // The number ends at the first character that is no hex digit, so "4G" parses as 4 and is
    // refused for its end.
    if (error != std::errc() || end != digits.end()) return std::nullopt;
    parts[i] = static_cast<float>(byte) / 255;
  }
  return Color{parts[0], parts[1], parts[2], parts[3]};
}

std::string Color::ToText() const {
  std::string text = "#";
  for (const float part : {r, g, b, a}) {
    const long byte = std::lround(std::clamp(part, 0.0f, 1.0f) * 255);
    // Seven characters mean that red, green and blue are written, so this can leave out nothing
    // but a full alpha.
    if (text.size() == 7 && byte == 255) break;
    for (const long digit : {byte / 16, byte % 16}) text += "0123456789ABCDEF"[digit];
  }
  return text;
}

Color Color::ToLinear() const {
  const auto linear = [](float part) {
    return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
  };
  // Alpha is a share, not light, and stays as it is.
  return {linear(r), linear(g), linear(b), a};
}

Color Mix(Color from, Color to, float part) {
  const float t = std::clamp(part, 0.0f, 1.0f);
  return {std::lerp(from.r, to.r, t), std::lerp(from.g, to.g, t), std::lerp(from.b, to.b, t),
          std::lerp(from.a, to.a, t)};
}

}  // namespace engine

#pragma once

#include <algorithm>
#include <bit>
#include <cmath>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>

#include "core/Color32.h"
#include "engine/base/Color.h"

namespace core {

// The library's palette, and what its graphs and labels do with colours. Parts stop at 0 and at 255. Hues are
// in degrees: red at 0, green at 120, blue at 240.
class Colors {
 public:
  static constexpr Color32 None{0, 0, 0, 0};
  static constexpr Color32 Clear{255, 255, 255, 0};
  static constexpr Color32 Black{0, 0, 0, 255};
  static constexpr Color32 White{255, 255, 255, 255};
  static constexpr Color32 Gray{136, 136, 136, 255};
  static constexpr Color32 Red{255, 0, 0, 255};
  static constexpr Color32 Green{0, 255, 0, 255};
  static constexpr Color32 Blue{0, 0, 255, 255};
  static constexpr Color32 Yellow{255, 255, 0, 255};
  static constexpr Color32 Magenta{255, 0, 255, 255};
  static constexpr Color32 Cyan{0, 255, 255, 255};
  static constexpr Color32 Orange{255, 136, 0, 255};
  static constexpr Color32 Bright{255, 249, 249, 255};
  static constexpr Color32 Medium{211, 216, 216, 255};
  static constexpr Color32 Dim{170, 156, 156, 255};
  static constexpr Color32 Boring{92, 92, 92, 255};
  static constexpr Color32 Dark{18, 16, 16, 255};
  static constexpr Color32 Background{44, 42, 42, 219};
  static constexpr Color32 Attention{202, 38, 34, 255};
  static constexpr Color32 Pending{131, 66, 131, 153};
  static constexpr Color32 Success{84, 170, 84, 255};
  static constexpr Color32 Info{44, 143, 171, 153};
  static constexpr Color32 Keyword{86, 154, 209, 255};
  static constexpr Color32 Type{134, 198, 145, 255};
  static constexpr Color32 Reference{78, 201, 177, 255};
  static constexpr Color32 Literal{255, 131, 78, 255};
  static constexpr Color32 ValueType{181, 206, 168, 255};
  static constexpr Color32 Comment{87, 166, 74, 255};

  // How bright colours by chance are when nothing else is said, and where dark ones end and light ones begin.
  static constexpr float GOOD_MIN_HSV_VALUE = 0.09f;
  static constexpr float GOOD_MAX_HSV_VALUE = 0.91f;
  static constexpr float HSV_VALUE_DARK = 0.52f;
  static constexpr float HSV_VALUE_LIGHT = 0.55f;

  static constexpr bool IsClear(Color32 color) { return color.a == 0; }
  static constexpr bool IsDefault(Color32 color) { return color == Color32(); }
  static constexpr bool AreEqual(Color32 a, Color32 b) { return a == b; }

  // ---- as numbers and texts

  // Red in the lowest byte, alpha in the highest.
  static constexpr int32_t ToInt32(Color32 color) { return std::bit_cast<int32_t>(color); }
  static constexpr Color32 FromInt32(int32_t bits) { return std::bit_cast<Color32>(bits); }
  // "FF8800FF"
  static std::string ToHex(Color32 color, std::string_view prefix = {});
  // See Parsing::TryParseColor32. Magenta, or the fallback, for what can't be read.
  static std::optional<Color32> TryParse(std::string_view hex);
  static Color32 FromHex(std::string_view hex);
  static Color32 FromHex(std::string_view hex, Color32 fallback) { return TryParse(hex).value_or(fallback); }
  // Halves go to the even neighbour.
  static Color32 Quantized(const engine::Color& color);

  // ---- by chance

  static Color32 Random(float minHsvValue = GOOD_MIN_HSV_VALUE, float maxHsvValue = GOOD_MAX_HSV_VALUE);
  static Color32 RandomDark() { return Random(GOOD_MIN_HSV_VALUE, HSV_VALUE_DARK); }
  static Color32 RandomLight() { return Random(HSV_VALUE_LIGHT, GOOD_MAX_HSV_VALUE); }
  static Color32 RandomGray(float minHsvValue = GOOD_MIN_HSV_VALUE, float maxHsvValue = GOOD_MAX_HSV_VALUE);

  // ---- how bright it is

  // Its greatest part, from 0 to 1.
  static constexpr float Value(Color32 color) {
    return static_cast<float>(std::max({color.r, color.g, color.b})) / 255;
  }
  // Black stays black.
  static constexpr Color32 WithValue(Color32 color, float value) {
    return Value(color) > 0 ? MultValue(color, value / Value(color)) : color;
  }
  static constexpr Color32 MultValue(Color32 color, float factor) {
    return Changed(color, [factor](float part) { return part * factor; });
  }
  // Further on, and from white on to black.
  static Color32 ValueRotated(Color32 color, float t) {
    return WithValue(color, std::fmod(std::fmod(Value(color) + t, 1.0f) + 1, 1.0f));
  }
  // Bright for dark, in the same hue.
  static constexpr Color32 ValueInverted(Color32 color, float shift = 0) {
    const float value = Value(color);
    return value > 0 ? MultValue(color, (1 - value) / value + shift) : Inverted(color);
  }
  // As the eye has it, which finds green brighter than blue; the second one is nearer to the truth.
  static constexpr float PerceivedLuminance(Color32 color) {
    return std::min(Weighted(color.r, color.g, color.b) / 255, 1.0f);
  }
  static float PerceivedLuminanceHQ(Color32 color) {
    return std::min(std::sqrt(Weighted(color.r * color.r, color.g * color.g, color.b * color.b)) / 255, 1.0f);
  }

  // ---- its hue

  // 0 for grays.
  static constexpr float Hue(Color32 color) {
    const auto [r, g, b, a] = color;
    const int greatest = std::max({r, g, b});
    const auto range = static_cast<float>(greatest - std::min({r, g, b}));
    if (range == 0) return 0;
    if (greatest == r) return 60 * (static_cast<float>(g - b) / range + (g < b ? 6 : 0));
    if (greatest == g) return 60 * (static_cast<float>(b - r) / range + 2);
    return 60 * (static_cast<float>(r - g) / range + 4);
  }
  // These are opaque.
  static Color32 FromHSV(float hueDeg, float sat01, float val01);
  static Color32 WithHue(Color32 color, float hueDeg) {
    return FromHSV(hueDeg, Saturation(color), Value(color));
  }
  static Color32 Complement(Color32 color) { return WithHue(color, Hue(color) + 180); }
  // To be read on that background.
  static Color32 NiceForegroundFor(Color32 background, float contrast = 0.5f);

  // ---- mixed and turned

  static constexpr Color32 Average(Color32 a, Color32 b) {
    const auto half = [](int x, int y) { return static_cast<uint8_t>((x + y) / 2); };
    return {half(a.r, b.r), half(a.g, b.g), half(a.b, b.b), half(a.a, b.a)};
  }
  static constexpr Color32 Inverted(Color32 color) {
    return Changed(color, [](float part) { return 255 - part; });
  }
  // Wholly, or that part of the way.
  static constexpr Color32 Grayscaled(Color32 color, float t = 1) {
    const float gray = static_cast<float>(color.r + color.g + color.b) / 3;
    return Changed(color, [gray, t](float part) { return t == 1 ? gray : part + (gray - part) * t; });
  }

  // ---- how much it covers

  // A byte, or a part of 1.
  static constexpr Color32 Alpha(Color32 color, std::integral auto alpha) {
    return {color.r, color.g, color.b, static_cast<uint8_t>(std::clamp<int>(alpha, 0, 255))};
  }
  static constexpr Color32 Alpha(Color32 color, std::floating_point auto percent) {
    return Alpha(color, static_cast<int>(percent * 255));
  }
  static constexpr Color32 AlphaInverted(Color32 color) { return Alpha(color, 255 - color.a); }
  // Steps nearer to opaque, and nearer to nothing.
  static constexpr Color32 AlphaBump(Color32 color, int i = 1) {
    return Alpha(color, color.a + BUMP_STEP * i);
  }
  static constexpr Color32 AlphaWash(Color32 color, int i = 1) { return AlphaBump(color, -i); }
  static constexpr int BUMP_STEP = 40;

 private:
  static constexpr uint8_t Part(float part) { return static_cast<uint8_t>(std::clamp(part, 0.0f, 255.0f)); }
  static constexpr Color32 Changed(Color32 color, auto change) {
    return {Part(change(color.r)), Part(change(color.g)), Part(change(color.b)), color.a};
  }
  static constexpr float Weighted(int r, int g, int b) {
    return 0.299f * static_cast<float>(r) + 0.587f * static_cast<float>(g) + 0.114f * static_cast<float>(b);
  }
  static constexpr float Saturation(Color32 color) {
    const auto [least, greatest] = std::minmax({color.r, color.g, color.b});
    return greatest == 0 ? 0 : static_cast<float>(greatest - least) / static_cast<float>(greatest);
  }
};

}  // namespace core

#pragma once

#include <algorithm>

#include "core/Color32.h"

namespace core {

// The library's palette, and what its graphs and labels do with colours. Parts stop at 255.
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

  static constexpr bool IsClear(Color32 color) { return color.a == 0; }

  // How bright it is: its greatest part, from 0 to 1.
  static constexpr float Value(Color32 color) {
    return static_cast<float>(std::max({color.r, color.g, color.b})) / 255;
  }
  // Black stays black.
  static constexpr Color32 WithValue(Color32 color, float value) {
    return Value(color) > 0 ? MultValue(color, value / Value(color)) : color;
  }
  static constexpr Color32 MultValue(Color32 color, float factor) {
    return {Part(static_cast<float>(color.r) * factor), Part(static_cast<float>(color.g) * factor),
            Part(static_cast<float>(color.b) * factor), color.a};
  }

  static constexpr Color32 Alpha(Color32 color, float alpha) {
    return {color.r, color.g, color.b, Part(alpha * 255)};
  }
  // A step nearer to nothing.
  static constexpr Color32 AlphaWash(Color32 color) {
    constexpr int kStep = 40;
    return {color.r, color.g, color.b, static_cast<uint8_t>(std::max(color.a - kStep, 0))};
  }

 private:
  static constexpr uint8_t Part(float part) { return static_cast<uint8_t>(std::clamp(part, 0.0f, 255.0f)); }
};

}  // namespace core

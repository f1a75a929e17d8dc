#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace engine {

// How the letters of a stretch differ from those of the whole text.
struct LetterStyle {
  float size = 40;
  int weight = 700;
  std::optional<Color> color;  // that of the whole text when nothing else is said
  bool isUnderlined = false;
  int link = -1;  // which of RichText::links it belongs to
};

// A text with marks in it, taken apart:
//
//   <size=30> <size=+8> <size=50%> <color=#36A800> <font-weight=400> <b> <u> <link=ADDRESS> and their ends,
//   as in </u>; <sprite=gem> stands for a small picture, <sprite=0> for the first of those that the caller
//   names.
//
// A mark's value may stand in quotation marks. Whatever else is in angle brackets is text.
struct RichText {
  struct Span {
    size_t start;  // in `text`
    LetterStyle style;
  };
  // Stands in `text` for each sprite.
  static constexpr std::string_view kSpriteLetter = "\uFFFC";

  std::string text;
  std::vector<Span> spans;           // the first starts at 0
  std::vector<std::string> sprites;  // their names
  std::vector<std::string> links;

  static RichText Plain(std::string_view text, const LetterStyle& style);
  static RichText Parse(std::string_view marked, const LetterStyle& style,
                        const std::vector<std::string>& sprites = {});
};

}  // namespace engine

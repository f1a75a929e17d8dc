#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/ui/drawing/FlatTransform.h"
#include "engine/ui/drawing/RichText.h"

namespace engine {

class Font;

enum class TextAlign : uint8_t { Left, Center, Right };

struct TextForming {
  float width = 0;  // lines are broken to fit it; 0 keeps them whole
  TextAlign align = TextAlign::Left;
  float lineSpacing = 1;
  std::string language = "en";
  std::string family;  // of letters, where it has them; none for the game's own
};

// Where each letter of a text goes: joined, kerned, in reading order, broken into lines. Measured from the
// upper left corner of the text, y up, in the unit of the letters' sizes.
class TextLayout {
 public:
  struct Glyph {
    const Font* font;
    uint32_t index;
    float size;
    glm::vec2 position;  // on the baseline
    std::optional<Color> color;
  };
  struct Sprite {
    std::string name;
    Region area;
  };
  struct Underline {
    Region area;
    std::optional<Color> color;
  };
  struct Link {
    std::string id;
    Region area;
  };

  TextLayout() = default;
  TextLayout(const RichText& text, const TextForming& forming);
  // All letters smaller by the same share, but none below `least` of its size, so that the text fits.
  static TextLayout Fit(const RichText& text, TextForming forming, const glm::vec2& box, float least);

  const glm::vec2& Size() const { return size_; }
  int LineCount() const { return lineCount_; }
  // A word was wider than the lines and had to be cut.
  bool HasCutWord() const { return hasCutWord_; }
  const std::vector<Glyph>& Glyphs() const { return glyphs_; }
  const std::vector<Sprite>& Sprites() const { return sprites_; }
  const std::vector<Underline>& Underlines() const { return underlines_; }
  // None when no link lies there.
  const std::string* FindLink(const glm::vec2& point) const;

 private:
  class Composer;

  void Scale(float factor);

  glm::vec2 size_{0};
  int lineCount_ = 0;
  bool hasCutWord_ = false;
  std::vector<Glyph> glyphs_;
  std::vector<Sprite> sprites_;
  std::vector<Underline> underlines_;
  std::vector<Link> links_;
};

}  // namespace engine

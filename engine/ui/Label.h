#pragma once

#include <tuple>

#include "engine/ui/Widget.h"
#include "engine/ui/drawing/TextLayout.h"

namespace engine {

enum class TextHeight : uint8_t { Top, Middle, Bottom };

// A text. It shrinks when it doesn't fit its rectangle, so that no language is cut off.
class Label : public Widget {
 public:
  Label();

  std::string Text;
  float Size = 40;
  int Weight = 700;
  std::string Font;  // a family to be preferred; none for the game's own
  TextAlign Align = TextAlign::Center;
  TextHeight Height = TextHeight::Middle;
  bool Wraps = true;
  float Least = 0.5f;  // no smaller than this part of its size; 1 never shrinks
  float LineSpacing = 1;
  // Marks such as <color=#36A800> are obeyed, see RichText. Off for what players write.
  bool IsRich = true;
  std::vector<std::string> Sprites;  // what <sprite=0> and so on stand for
  float Outline = 0;
  Color OutlineColor{0.23f, 0.5f, 0.27f, 1};
  glm::vec2 ShadowOffset{0, -4};
  Color ShadowColor{0, 0, 0, 0};

  static auto Fields() {
    return Widget::Fields() +
           engine::Fields<&Label::Text, &Label::Size, &Label::Weight, &Label::Font, &Label::Align,
                          &Label::Height, &Label::Wraps, &Label::Least, &Label::LineSpacing, &Label::IsRich,
                          &Label::Sprites, &Label::Outline, &Label::OutlineColor, &Label::ShadowOffset,
                          &Label::ShadowColor>();
  }

  // Of all texts: "ja", "zh-TW". It decides between the shapes that some languages give to the same letter.
  static void SetLanguage(const std::string& language);

  // The address of the <link> at a point of the screen; empty when there is none.
  std::string FindLink(const glm::vec2& pixel);
  // Where the letters are, in its own space.
  Region TextRegion();
  // Of the smallest ones, after it has been made to fit.
  float LetterSize();

  void Draw(Painter& painter, const Region& area, const Color& tint) override;
  glm::vec2 Wish(float width) override;

 private:
  // Whatever a layout depends on, so that it's made anew when it must be and not in every frame.
  using Given = std::tuple<std::string, std::vector<std::string>, std::string, std::string, float, int,
                           TextAlign, bool, bool, float, float, glm::vec2>;
  bool Remember(Given& given, const glm::vec2& box) const;

  TextLayout Form(const glm::vec2& box, float least) const;
  const TextLayout& LayoutIn(const glm::vec2& box);
  glm::vec2 Corner(const Region& area, const TextLayout& layout) const;

  Given given_;
  TextLayout layout_;
  Given wished_;
  glm::vec2 wish_{0};
};

}  // namespace engine

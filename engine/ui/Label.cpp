/*
 * Shapes a text into laid-out letters, fits it to its rectangle and paints it. Drawing, measuring
 * and finding links go through LayoutIn, which keeps the last layout and forms a new one only when
 * Remember finds a changed input. Wish keeps a second set of inputs, so that rows asking for a
 * size don't throw away the layout that is drawn.
 */
#include "engine/ui/Label.h"

#include "engine/base/PerRun.h"
#include "engine/ui/Interface.h"
#include "engine/ui/TextArc.h"
#include "engine/ui/drawing/Painter.h"

namespace engine {
namespace {

const Registered<Label> registeredLabel;
PerRun<std::string> language([]() -> std::string { return "en"; });

}  // namespace

Label::Label() {
  TakesTouches = false;  // a text on a button must not keep the finger from it
}

void Label::SetLanguage(const std::string& name) {
  *language = name;
}

TextLayout Label::Form(const glm::vec2& box, float least) const {
  const LetterStyle style{.size = Size, .weight = Weight};
  const RichText rich = IsRich ? RichText::Parse(Text, style, Sprites) : RichText::Plain(Text, style);
  const TextForming forming{.width = Wraps ? std::max(box.x, 0.0f) : 0,
                            .align = Align,
                            .lineSpacing = LineSpacing,
                            .language = *language,
                            .family = Font};
  // Without room in both directions there is nothing to fit into, so the text keeps its full size.
  // Wish relies on this with its height of 0.
  if (box.x <= 0 || box.y <= 0) return {rich, forming};
  return TextLayout::Fit(rich, forming, box, least);
}

// True when something has changed since.
bool Label::Remember(Given& given, const glm::vec2& box) const {
  // Whatever Form reads must be listed here and in Given, in the same order, or an old layout
  // stays in use.
  const auto now =
      std::tie(Text, Sprites, *language, Font, Size, Weight, Align, Wraps, IsRich, Least, LineSpacing, box);
  if (now == given) return false;
  given = now;
  return true;
}

const TextLayout& Label::LayoutIn(const glm::vec2& box) {
  if (Remember(given_, box)) layout_ = Form(box, Least);
  return layout_;
}

Region Label::TextRegion() {
  const glm::vec2 extent = Place().Extent();
  const TextLayout& layout = LayoutIn(extent);
  const glm::vec2 corner = Corner(Place().Own(), layout);
  return {corner - glm::vec2(0, layout.Size().y), corner + glm::vec2(layout.Size().x, 0)};
}

float Label::LetterSize() {
  const auto& letters = LayoutIn(Place().Extent()).Glyphs();
  const auto least = std::ranges::min_element(letters, {}, &TextLayout::Glyph::size);
  return least == letters.end() ? Size : least->size;
}

// Rows ask with several widths in each frame, which only matter to a text that wraps.
glm::vec2 Label::Wish(float width) {
  if (!Wraps) width = 0;
  if (Remember(wished_, {width, 0})) wish_ = Form({width, 0}, 1).Size();
  return wish_;
}

glm::vec2 Label::Corner(const Region& area, const TextLayout& layout) const {
  // The room left over is shared out by alignment: with 40 left in height, Middle begins 20 below
  // the top.
  const glm::vec2 rest = area.Size() - layout.Size();
  const float x = Align == TextAlign::Left ? 0 : Align == TextAlign::Center ? 0.5f : 1;
  const float y = Height == TextHeight::Top ? 0 : Height == TextHeight::Middle ? 0.5f : 1;
  return {area.min.x + rest.x * x, area.max.y - rest.y * y};
}

void Label::Draw(Painter& painter, const Region& area, const Color& /*tint*/) {
  const TextLayout& layout = LayoutIn(area.Size());
  painter.DrawText(layout, Corner(area, layout),
                   {.color = Tint,
                    .outline = Outline,
                    .outlineColor = OutlineColor,
                    .shadowOffset = ShadowOffset,
                    .shadowColor = ShadowColor,
                    .fade = CurrentFade(),
                    .arc = TextArc::Of(Owner())});
}

std::string Label::FindLink(const glm::vec2& pixel) {
  for (const Interface::Shown& shown : Interface::All()) {
    if (shown.widget.Get() != this) continue;
    const TextLayout& layout = LayoutIn(shown.area.Size());
    // The pixel is brought into the label's space and then counted from the corner where Draw puts
    // the text. A label that isn't among those laid out last finds nothing.
    const std::string* link = layout.FindLink(shown.scope.place.ToLocal(pixel) - Corner(shown.area, layout));
    return link ? *link : "";
  }
  return {};
}

}  // namespace engine

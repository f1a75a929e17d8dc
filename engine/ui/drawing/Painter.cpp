/*
 * Gathers the interface as quads and sends them to the graphics processor in few calls. Begin
 * resets the state for what follows, the Draw methods describe Shapes, Add turns each into a Quad
 * with place, clip and opacity built in, and End sends what is waiting. As a quad carries its own
 * state, only another picture texture or a full cache forces a Flush in between. Quads are blended
 * in the order in which they were added, so things behind must be drawn first.
 */
#include "engine/ui/drawing/Painter.h"

#include <epoxy/gl.h>

#include <glm/common.hpp>
#include <glm/vec4.hpp>
#include <vector>

#include "engine/picture/Shader.h"
#include "engine/picture/Texture.h"
#include "engine/picture/Window.h"
#include "engine/ui/drawing/GlyphCache.h"
#include "engine/ui/drawing/IconCache.h"
#include "engine/ui/drawing/PainterShaders.h"
#include "engine/ui/drawing/TextLayout.h"

namespace engine {
namespace {

// Reaches the shader as a plain number in Quad::shape, so a new order here has to be matched
// there.
enum class ShapeKind { Letter, Icon, Texture, Plate, Shadow, Ring };

// One rectangle of the picture, as the shader reads it.
struct Quad {
  // The constructor describes these fields by offset, and `across` with `up`, and `corner` with
  // `size`, as one group of four numbers. Those pairs must stay side by side.
  glm::vec2 across;
  glm::vec2 up;
  glm::vec2 corner;
  glm::vec2 size;  // of the shape within, which `margin` surrounds
  glm::vec4 source;
  uint32_t color;
  uint32_t edgeColor;
  glm::vec4 shape;  // kind, two numbers of its own, margin
  glm::vec4 clip;
  float greyness;
};

bool IsPicture(ShapeKind kind) {
  return kind == ShapeKind::Icon || kind == ShapeKind::Texture;
}

// Pictures lose their colours while they are drawn, and are taken darker: some are white.
Color Dull(ShapeKind kind, const Color& color) {
  constexpr Color kWords{0.36f, 0.33f, 0.39f};
  constexpr Color kPlate{0.85f, 0.82f, 0.88f};
  constexpr Color kPicture{0.7f, 0.7f, 0.7f};
  if (IsPicture(kind)) return color * kPicture;
  return (kind == ShapeKind::Letter ? kWords : kPlate).WithAlpha(color.a);
}

uint32_t Pack(const Color& color, float opacity) {
  const auto part = [](float value) {
    // Clamped, since a value above 255 would spill into the next colour's bits.
    return static_cast<uint32_t>(std::lround(glm::clamp(value, 0.0f, 1.0f) * 255));
  };
  return part(color.r) | part(color.g) << 8 | part(color.b) << 16 | part(color.a * opacity) << 24;
}

// Sizes that things are drawn at while they grow or shrink.
float RoughSize(float pixels) {
  constexpr float kStep = 1.3f;
  // Goes up to the next power of 1.3: both 20 and 22 give about 23.3. A growing letter so needs a
  // few entries in the cache instead of one for each frame, and is shrunk a little rather than
  // enlarged.
  return std::pow(kStep, std::ceil(std::log(std::max(pixels, 4.0f)) / std::log(kStep)));
}

uint16_t ToQuarters(float pixels) {
  // Sixteen bits hold up to 16383 pixels.
  return static_cast<uint16_t>(std::lround(pixels * 4));
}

// Where a letter stands: on whole pixels, so that it stays sharp, and small ones on quarters to the right, so
// that the gaps between them are even.
struct Spot {
  glm::vec2 pixel{0};
  uint16_t shift = 0;

  static Spot Nearest(const glm::vec2& place, float size) {
    constexpr float kLargeLetter = 40;
    const glm::vec2 nearest = glm::round(place);
    if (size >= kLargeLetter) return {nearest};
    // A place of 10.3 is 41 quarters: pixel 10 and shift 1. At 9.9 it is 40, which is pixel 10
    // without a shift. Rounding down keeps the shift from 0 to 3 left of zero too.
    const float quarters = std::round(place.x * 4);
    const float pixel = std::floor(quarters / 4);
    return {{pixel, nearest.y}, static_cast<uint16_t>(quarters - pixel * 4)};
  }
};

}  // namespace

struct Painter::Shape {
  ShapeKind kind;
  Region area;
  Color color;
  Color edgeColor{0, 0, 0, 0};
  // What the two numbers mean depends on the kind: corner radius and edge height for a plate,
  // radius and softness for a shadow, width and part for a ring. For a picture the first is the
  // share shown when it fills round. Lengths are in pixels by now.
  float first = 0;
  float second = 0;
  float margin = 0;
  glm::vec4 source{0, 0, 1, 1};
};

struct Painter::State {
  Shader shader{kPainterVertex, kPainterFragment};
  // The window's life in which the graphics objects below were made.
  int life = Window::Life();
  unsigned layout = 0;
  unsigned buffer = 0;
  std::vector<Quad> quads;
  GlyphCache letters;
  IconCache icons;
  // The one picture texture that the waiting quads may use; Use changes it.
  unsigned texture = 0;

  glm::ivec2 size{0};
  FlatTransform place;
  float scale = 1;
  bool isAtRest = true;
  float opacity = 1;
  bool isDull = false;
  Region clip;
  int calls = 0;
  int lastCalls = 0;
};

Painter::Painter() : state_(std::make_unique<State>()) {
  glGenVertexArrays(1, &state_->layout);
  glGenBuffers(1, &state_->buffer);
  glBindVertexArray(state_->layout);
  glBindBuffer(GL_ARRAY_BUFFER, state_->buffer);
  const auto describe = [](GLuint place, GLint count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(place);
    // Bytes arrive in the shader as 0 to 1, floats as they are.
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Quad),
                          reinterpret_cast<void*>(offset));
    // Moves on once for each quad, not for each corner, so all four corners read the same data.
    glVertexAttribDivisor(place, 1);
  };
  describe(0, 4, GL_FLOAT, offsetof(Quad, across));
  describe(1, 4, GL_FLOAT, offsetof(Quad, corner));
  describe(2, 4, GL_FLOAT, offsetof(Quad, source));
  describe(3, 4, GL_UNSIGNED_BYTE, offsetof(Quad, color));
  describe(4, 4, GL_UNSIGNED_BYTE, offsetof(Quad, edgeColor));
  describe(5, 4, GL_FLOAT, offsetof(Quad, shape));
  describe(6, 4, GL_FLOAT, offsetof(Quad, clip));
  describe(7, 1, GL_FLOAT, offsetof(Quad, greyness));
  glBindVertexArray(0);
}

Painter::~Painter() {
  // After a new life of the window the same numbers may stand for other objects, so nothing is
  // deleted then.
  if (state_->life != Window::Life()) return;
  glDeleteBuffers(1, &state_->buffer);
  glDeleteVertexArrays(1, &state_->layout);
}

int Painter::CallCount() const {
  return state_->lastCalls;
}

// ---- what holds for all that follows

void Painter::Begin(const glm::ivec2& size) {
  state_->size = size;
  state_->calls = 0;
  SetPlace({});
  SetOpacity(1);
  SetDull(false);
  SetClip({{0, 0}, size});
}

void Painter::End() {
  // First, as Flush may add the last call to the count.
  Flush();
  state_->lastCalls = state_->calls;
}

void Painter::SetPlace(const FlatTransform& place, bool isAtRest) {
  state_->place = place;
  state_->scale = place.Scale();
  state_->isAtRest = isAtRest;
}

void Painter::SetOpacity(float opacity) {
  state_->opacity = opacity;
}

void Painter::SetDull(bool isDull) {
  state_->isDull = isDull;
}

void Painter::SetClip(const Region& clip) {
  state_->clip = clip;
}

// ---- shapes

void Painter::Add(const Shape& shape) {
  const FlatTransform& place = state_->place;
  const float margin = state_->scale > 0 ? shape.margin / state_->scale : 0;  // given in pixels
  const Region area = shape.area.Grown(margin);
  // A picture that is filled to 0 has an empty area and ends here too.
  if (shape.color.a * state_->opacity <= 0 || area.IsEmpty()) return;
  // Around is the upright hull, so a turned shape may pass although it lies outside; the quad
  // takes the clip along for the exact cut.
  if (!place.Around(area).Overlaps(state_->clip)) return;
  const Region& clip = state_->clip;
  const bool isDull = state_->isDull && shape.kind != ShapeKind::Shadow;
  const Color color = isDull ? Dull(shape.kind, shape.color) : shape.color;
  // With the edge in the colour of the face, a dull plate looks flat.
  const Color edgeColor = isDull ? color : shape.edgeColor;
  // The sides and the corner include the margin while the size leaves it out, so the margin is
  // passed on as well.
  state_->quads.push_back(
      {place.Direction({area.Size().x, 0}), place.Direction({0, area.Size().y}), place * area.min,
       shape.area.Size() * state_->scale, shape.source, Pack(color, state_->opacity),
       Pack(edgeColor, state_->opacity), glm::vec4(shape.kind, shape.first, shape.second, shape.margin),
       glm::vec4(clip.min, clip.max), state_->isDull && IsPicture(shape.kind) ? 1.0f : 0.0f});
}

// Leaves out what something else will cover: large shapes cost by the pixel.
void Painter::AddAround(Shape shape, const Region& covered) {
  // The tiny least scale keeps the margin finite when the plane is squeezed to nothing.
  const Region all = shape.area.Grown(shape.margin / std::max(state_->scale, 1e-6f));
  const glm::vec2 from = (covered.min - all.min) / all.Size();
  const glm::vec2 to = (covered.max - all.min) / all.Size();
  if (covered.IsEmpty()) return Add(shape);
  // Below and above over the whole width, then left and right of the hole. If it spans 0.2 to 0.8
  // across and 0.3 to 0.9 up, the side strips are 0.2 wide and run from 0.3 to 0.9. They don't
  // overlap, else a translucent shadow would be darker there.
  for (const glm::vec4& strip : {glm::vec4(0, 0, 1, from.y), glm::vec4(0, to.y, 1, 1),
                                 glm::vec4(0, from.y, from.x, to.y), glm::vec4(to.x, from.y, 1, to.y)}) {
    // Each strip keeps the area of the whole shape, and only the source names its part. A hole
    // that sticks out gives shares below 0 or above 1, which the clamp turns into strips of no
    // width.
    shape.source = glm::clamp(strip, 0.0f, 1.0f);
    Add(shape);
  }
}

void Painter::DrawPlate(const Region& area, const PlateStyle& style) {
  const float scale = state_->scale;
  const glm::vec2 half = area.Size() * 0.5f;
  // At most half of the shorter side, where the ends become round; turned into pixels here, unlike
  // the area.
  const float radius = std::min({style.radius, half.x, half.y}) * scale;
  if (style.shadow > 0) {
    const float softness = style.shadow * scale;
    const glm::vec2 down(0, style.shadow * 0.85f);
    const Region below{area.min - down, area.max - down};
    // Through a translucent plate the shadow can be seen, so then it has to be drawn whole.
    const bool isHidden = style.color.a * state_->opacity >= 1;
    // On the diagonal a round corner cuts in by 1 - 0.707 = 0.293 of the radius, so moving in by
    // 0.3 stays under the plate.
    constexpr float kCornerShare = 0.3f;  // of the radius: within it no corner is cut off
    AddAround({.kind = ShapeKind::Shadow,
               .area = below.Grown(style.shadow * 0.28f),
               .color = style.shadowColor,
               .first = radius + softness * 0.28f,
               .second = softness,
               .margin = softness},
              isHidden ? area.Grown(-radius * kCornerShare / scale - 1) : Region{});
  }
  Region hull = area;
  // The edge hangs below the area: a plate 40 high with an edge of 4 takes up 44.
  hull.min.y -= style.edgeHeight;
  Add({.kind = ShapeKind::Plate,
       .area = hull,
       .color = style.color,
       .edgeColor = style.edgeColor,
       .first = radius,
       .second = style.edgeHeight * scale,
       .margin = 1});
}

void Painter::DrawRing(const glm::vec2& middle, float radius, float width, float part, const Color& color) {
  if (part <= 0) return;
  Add({.kind = ShapeKind::Ring,
       .area = {middle - radius, middle + radius},
       .color = color,
       .first = width * state_->scale,
       .second = part,
       .margin = 1});
}

namespace {

// The part of a picture that is shown, and how much of its own area it takes.
void Cut(FillKind fill, float filled, Region& area, glm::vec4& source) {
  // Area and source are cut by the same share, so the picture isn't squeezed. Filled to 0.25, an
  // area from 0 to 100 keeps 0 to 25 towards the right and 75 to 100 towards the left.
  const auto cut = [filled](float& from, float& to, bool fromEnd) {
    (fromEnd ? from : to) = fromEnd ? glm::mix(to, from, filled) : glm::mix(from, to, filled);
  };
  if (fill == FillKind::Right || fill == FillKind::Left) {
    cut(area.min.x, area.max.x, fill == FillKind::Left);
    cut(source.x, source.z, fill == FillKind::Left);
  } else if (fill == FillKind::Up || fill == FillKind::Down) {
    cut(area.min.y, area.max.y, fill == FillKind::Down);
    cut(source.y, source.w, fill == FillKind::Down);
  }
}

}  // namespace

void Painter::Use(const Texture& texture) {
  if (texture.Id() == state_->texture) return;
  // Waiting quads get whichever texture is set when they are sent, so they have to go before it
  // changes.
  Flush();
  state_->texture = texture.Id();
}

void Painter::DrawTexture(const Texture& texture, const Region& area, const PictureStyle& style) {
  Use(texture);
  const float filled = glm::clamp(style.filled, 0.0f, 1.0f);
  // The source runs from 1 at the bottom to 0 at the top, as these textures begin with their upper
  // row; the caches store the lowest row first.
  Shape shape{
      .kind = ShapeKind::Texture, .area = area, .color = style.tint, .first = 1, .source = {0, 1, 1, 0}};
  if (style.fill == FillKind::Round) shape.first = filled;
  Cut(style.fill, filled, shape.area, shape.source);
  Add(shape);
}

void Painter::DrawNinePart(const Texture& texture, const Region& area, float border, float borderSize,
                           const PictureStyle& style) {
  Use(texture);
  // Corners never meet: in an area 30 wide a border of 20 is cut to 15, and Add drops the middle
  // column, which is empty.
  const glm::vec2 kept = glm::min(glm::vec2(borderSize), area.Size() * 0.5f);
  const glm::vec2 lines[] = {area.min, area.min + kept, area.max - kept, area.max};
  // `border` is a share of the texture, while `borderSize` is a length in the area.
  const float parts[] = {0, border, 1 - border, 1};
  for (int x = 0; x < 3; ++x) {
    for (int y = 0; y < 3; ++y) {
      Add({.kind = ShapeKind::Texture,
           .area = {{lines[x].x, lines[y].y}, {lines[x + 1].x, lines[y + 1].y}},
           .color = style.tint,
           .first = 1,
           .source = {parts[x], 1 - parts[y], parts[x + 1], 1 - parts[y + 1]}});
    }
  }
}

// ---- icons and letters

// Moves what stands at `foot` on the line of a text onto the arch that the line is bent to, and turns it.
static FlatTransform Bend(const glm::vec2& foot, float start, float width, float degrees) {
  const float half = glm::radians(degrees) / 2;
  // The width is the chord of the arc, so both ends keep their x. For 100 wide and 60 degrees the
  // radius is 50 / sin 30 = 100, and the ends sink by 100 * (1 - 0.866) = 13.4. Below 0 degrees
  // radius and angle are both negative, which lifts the ends instead. An angle of 0 would divide
  // by zero; DrawLetters keeps it away.
  const float radius = width / (2 * std::sin(half));
  const float angle = half * (2 * glm::clamp((foot.x - start) / width, 0.0f, 1.0f) - 1);
  const float cosine = std::cos(angle);
  const float sine = std::sin(angle);
  FlatTransform bent{{cosine, -sine}, {sine, cosine}, {0, 0}};
  // Taking off the turned foot makes the turn happen about the foot itself.
  bent.origin = glm::vec2(start + width / 2 + radius * sine, foot.y + radius * (cosine - 1)) - bent * foot;
  return bent;
}

// A cache that is full starts anew once all that was taken from it is drawn.
template <class Find>
auto* Painter::TakeFrom(auto& cache, const Find& find) {
  auto* found = find();
  if (found) return found;
  // Waiting quads still point at places in the old atlas, so they are sent before it is given to
  // others.
  Flush();
  cache.StartAnew();
  // Null once more means that it doesn't fit even now, and the caller leaves it out.
  return find();
}

void Painter::DrawIcon(const std::string& name, const Region& area, const PictureStyle& style) {
  const FlatTransform& place = state_->place;
  const float pixels = area.Size().x * state_->scale;
  if (pixels < 1) return;
  // An icon that is growing takes a rough size, so that it isn't rendered again in each frame.
  const int size = static_cast<int>(std::lround(state_->isAtRest ? pixels : RoughSize(pixels)));
  const IconCache::Icon* icon =
      TakeFrom(state_->icons, [&] { return state_->icons.Find(name, size, !state_->isAtRest); });
  if (!icon || icon->source.IsEmpty()) return;
  Shape shape{.kind = ShapeKind::Icon,
              .area = area,
              .color = style.tint,
              .first = 1,
              .source = {icon->source.min, icon->source.max}};
  if (state_->isAtRest && place.IsUpright()) {
    // Onto whole pixels, else an icon is drawn sharp and shown blurred.
    const glm::vec2 corner = glm::round(place * area.min);
    // The area takes on the rendered size: 23.6 pixels are rendered as 24 and shown on 24, one to
    // one.
    shape.area = {place.ToLocal(corner), place.ToLocal(corner + static_cast<float>(icon->size))};
  }
  const float filled = glm::clamp(style.filled, 0.0f, 1.0f);
  if (style.fill == FillKind::Round) shape.first = filled;
  Cut(style.fill, filled, shape.area, shape.source);
  Add(shape);
}

void Painter::DrawText(const TextLayout& text, const glm::vec2& corner, const TextStyle& style) {
  // From the back to the front: shadow, outline, underlines, icons, letters. Dull text has neither
  // shadow nor outline.
  if (style.shadowColor.a > 0 && !state_->isDull) {
    // As wide as the outline, so that the shadow is that of the whole letter.
    DrawLetters(text, corner + style.shadowOffset, style.outline, style.shadowColor * style.fade, nullptr,
                style.arc);
  }
  if (style.outline > 0 && !state_->isDull) {
    DrawLetters(text, corner, style.outline, style.outlineColor * style.fade, nullptr, style.arc);
  }
  for (const TextLayout::Underline& line : text.Underlines()) {
    const Color color = line.color.value_or(style.color) * style.fade;
    DrawPlate({corner + line.area.min, corner + line.area.max}, {.color = color});
  }
  for (const TextLayout::Sprite& sprite : text.Sprites()) {
    if (sprite.name.empty()) continue;
    // Icons in a text follow only its alpha and keep their own colours.
    const float alpha = style.color.a * style.fade.a;
    DrawIcon(sprite.name, {corner + sprite.area.min, corner + sprite.area.max}, {.tint = {1, 1, 1, alpha}});
  }
  // Only this pass hands over the fade, so shadow and outline stay in one colour even under marked
  // letters.
  DrawLetters(text, corner, 0, style.color * style.fade, &style.fade, style.arc);
}

// Letters with a colour of their own keep it when `marked`, which fades it, is given.
void Painter::DrawLetters(const TextLayout& text, const glm::vec2& corner, float outline, const Color& color,
                          const Color* marked, float arc) {
  // Kept to be put back at the end, as a bent text gives each letter a place of its own.
  const FlatTransform place = state_->place;
  const bool isBent = std::abs(arc) > 0.01f && text.Size().x > 0.01f;
  // Only a text that is at rest, upright and stretched alike both ways can have its pixels shown
  // one to one.
  const bool isExact =
      state_->isAtRest && !isBent && place.IsUpright() && std::abs(place.x.x / place.y.y - 1) < 0.001f;
  for (const TextLayout::Glyph& glyph : text.Glyphs()) {
    const float wanted = glyph.size * state_->scale;
    if (wanted < 2) continue;
    const float size = state_->isAtRest ? wanted : RoughSize(wanted);
    const glm::vec2 pen = corner + glyph.position;
    const Spot spot = isExact ? Spot::Nearest(place * pen, size) : Spot{};
    // The outline is scaled along with the letter: 2 around a letter of 20 that is rendered at 30
    // becomes 3 pixels, or 12 quarters.
    const GlyphCache::Key key{glyph.font, glyph.index, ToQuarters(size),
                              ToQuarters(outline * size / glyph.size), spot.shift};
    const GlyphCache::Glyph* letter = TakeFrom(state_->letters, [&] { return state_->letters.Find(key); });
    if (!letter || letter->area.IsEmpty()) continue;
    Shape shape{.kind = ShapeKind::Letter,
                .color = marked && glyph.color ? *glyph.color * *marked : color,
                .source = {letter->source.min, letter->source.max}};
    if (isExact) {
      shape.area = {place.ToLocal(spot.pixel + letter->area.min),
                    place.ToLocal(spot.pixel + letter->area.max)};
    } else {
      // From rendered pixels back to the text's own lengths; this also takes out what RoughSize
      // added.
      const float share = glyph.size / size;
      shape.area = {pen + letter->area.min * share, pen + letter->area.max * share};
    }
    if (isBent) {
      // Turned about the middle of the letter on the baseline. The scale needn't be set again,
      // since a turn doesn't change it.
      state_->place = place * Bend({shape.area.Middle().x, pen.y}, corner.x, text.Size().x, arc);
    }
    Add(shape);
  }
  state_->place = place;
}

// ---- to the graphics processor

void Painter::Flush() {
  // Nothing waiting costs no call and leaves the graphics state alone.
  if (state_->quads.empty()) return;
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  // For colours already multiplied by their alpha, as IconCache stores them.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  state_->shader.Use();
  state_->shader.Set("pictureSize", glm::vec2(state_->size));
  const std::pair<const char*, unsigned> textures[] = {{"letters", state_->letters.GetTexture().Id()},
                                                       {"icons", state_->icons.GetTexture().Id()},
                                                       {"picture", state_->texture}};
  // Downwards, so that unit 0 is the active one afterwards.
  for (int i = 2; i >= 0; --i) {
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(i));
    glBindTexture(GL_TEXTURE_2D, textures[i].second);
    state_->shader.Set(textures[i].first, i);
  }
  glBindVertexArray(state_->layout);
  glBindBuffer(GL_ARRAY_BUFFER, state_->buffer);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(state_->quads.size() * sizeof(Quad)),
               state_->quads.data(), GL_STREAM_DRAW);
  // One strip of four corners, repeated for each quad in the buffer.
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(state_->quads.size()));
  glBindVertexArray(0);
  glDisable(GL_BLEND);
  state_->quads.clear();
  ++state_->calls;
}

}  // namespace engine

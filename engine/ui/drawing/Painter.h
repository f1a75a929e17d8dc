#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "engine/base/Color.h"
#include "engine/ui/drawing/FlatTransform.h"

namespace engine {

class TextLayout;
class Texture;

// A round-cornered plate that lies on the picture.
struct PlateStyle {
  Color color{1, 1, 1, 1};
  float radius = 0;
  float edgeHeight = 0;  // the darker side that is seen below
  Color edgeColor{0, 0, 0, 1};
  float shadow = 0;  // how far it reaches
  Color shadowColor{0, 0, 0, 0};
};

struct TextStyle {
  Color color{1, 1, 1, 1};  // of the letters that have none of their own
  float outline = 0;
  Color outlineColor{0, 0, 0, 1};
  glm::vec2 shadowOffset{0};
  Color shadowColor{0, 0, 0, 0};
  Color fade{1, 1, 1, 1};  // multiplies all of them
  float arc = 0;           // bends the line to an arch of so many degrees; below 0 to a bowl
};

enum class FillKind : uint8_t { Whole, Right, Left, Up, Down, Round };

struct PictureStyle {
  Color tint{1, 1, 1, 1};
  FillKind fill = FillKind::Whole;  // which way the filled part grows
  float filled = 1;
};

// Draws flat things over the picture, many at a time: everything that the processor is told fits into a few
// calls, whatever is mixed. Lengths are in the unit of the place that is set.
class Painter {
 public:
  Painter();
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  void Begin(const glm::ivec2& size);
  void End();

  // From the drawer's own space to pixels from the lower left corner. While a thing changes its size, letters
  // and icons are taken as they are at hand; at rest they are drawn for exactly this size.
  void SetPlace(const FlatTransform& place, bool isAtRest = true);
  void SetOpacity(float opacity);
  // What can't be pressed looks the same everywhere, whatever its colours are: grey words and pictures on a
  // pale plate.
  void SetDull(bool isDull);
  // In pixels. What lies outside is not drawn.
  void SetClip(const Region& clip);

  void DrawPlate(const Region& area, const PlateStyle& style);
  // From `width` inside the edge to the edge, over a part of the way around, clockwise from the top.
  void DrawRing(const glm::vec2& middle, float radius, float width, float part, const Color& color);
  // A drawing of `content/icons`.
  void DrawIcon(const std::string& name, const Region& area, const PictureStyle& style = {});
  // `border` is the part of it, from each side, that keeps its size
  // when the rest is stretched, and `borderSize` that size.
  void DrawTexture(const Texture& texture, const Region& area, const PictureStyle& style = {});
  void DrawNinePart(const Texture& texture, const Region& area, float border, float borderSize,
                    const PictureStyle& style = {});
  // `corner` is the upper left one.
  void DrawText(const TextLayout& text, const glm::vec2& corner, const TextStyle& style = {});

  // How many calls the last picture took.
  int CallCount() const;

 private:
  struct State;
  struct Shape;

  void Add(const Shape& shape);
  void AddAround(Shape shape, const Region& covered);
  void Flush();
  void Use(const Texture& texture);
  void DrawLetters(const TextLayout& text, const glm::vec2& corner, float outline, const Color& color,
                   const Color* marked, float arc);
  template <class Find>
  auto* TakeFrom(auto& cache, const Find& find);

  std::unique_ptr<State> state_;
};

}  // namespace engine

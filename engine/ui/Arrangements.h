#pragma once

#include "engine/ui/RectPart.h"

namespace engine {

// What a row, a column or a fitter should know of a widget beyond its rectangle.
class LayoutElement : public RectPart {
 public:
  float PreferredWidth = -1;  // -1 leaves it to the rectangle
  float PreferredHeight = -1;
  float Flexible = 0;    // its share of the room that is left over
  bool Ignored = false;  // stands where its rectangle says

  static auto Fields() {
    return engine::Fields<&LayoutElement::PreferredWidth, &LayoutElement::PreferredHeight,
                          &LayoutElement::Flexible, &LayoutElement::Ignored>();
  }

  glm::vec2 Wish(float /*width*/) override { return {PreferredWidth, PreferredHeight}; }
};

// Makes the rectangle as large as what it shows, or as the widgets that it arranges.
class SizeFitter : public RectPart {
 public:
  bool FitsWidth = true;
  bool FitsHeight = true;
  glm::vec2 Margin{0};  // added on each side

  static auto Fields() {
    return engine::Fields<&SizeFitter::FitsWidth, &SizeFitter::FitsHeight, &SizeFitter::Margin>();
  }

  void Fit(Rect& rect) override;
};

// Keeps the rectangle within what no notch of the device covers.
class SafeArea : public RectPart {
 public:
  static auto Fields() { return NoFields<SafeArea>(); }

  void Fit(Rect& rect) override;
};

// Fills the rectangle above, and is at least that wide itself: where there is less room all in it is drawn
// smaller.
class LeastWidth : public RectPart {
 public:
  float Width = 1000;

  static auto Fields() { return engine::Fields<&LeastWidth::Width>(); }

  void Fit(Rect& rect) override;
};

enum class Gather : uint8_t { Start, Middle, End };

// Puts the active widgets right below it one after the other. Each is as large as its rectangle or its layout
// element says; one that has neither is as large as what it shows.
class Line : public RectPart {
 public:
  float Spacing = 0;
  glm::vec2 Padding{0};  // at both sides, above and below
  Gather Along = Gather::Middle;
  Gather Across = Gather::Middle;
  bool Stretches = false;  // across, whatever their own size

  static auto Fields() {
    return engine::Fields<&Line::Spacing, &Line::Padding, &Line::Along, &Line::Across, &Line::Stretches>();
  }

  void Arrange(Rect& rect) override;
  glm::vec2 Wish(float width) override;

 protected:
  explicit Line(int axis) : axis_(axis) {}

 private:
  int axis_;
};

// From left to right.
class Row : public Line {
 public:
  Row() : Line(0) {}
  static auto Fields() { return Line::Fields() + NoFields<Row>(); }
};

// From the top down.
class Column : public Line {
 public:
  Column() : Line(1) {}
  static auto Fields() { return Line::Fields() + NoFields<Column>(); }
};

// Rows of equal cells, filled from the upper left.
class Grid : public RectPart {
 public:
  glm::vec2 Cell{100, 100};
  glm::vec2 Spacing{0};
  glm::vec2 Padding{0};
  int Columns = 0;                // 0 for as many as there is room for
  Gather Along = Gather::Middle;  // of each row

  static auto Fields() {
    return engine::Fields<&Grid::Cell, &Grid::Spacing, &Grid::Padding, &Grid::Columns, &Grid::Along>();
  }

  void Arrange(Rect& rect) override;
  glm::vec2 Wish(float width) override;

 private:
  int CountColumns(float width) const;
};

}  // namespace engine

#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"
#include "engine/ui/Anchors.h"
#include "engine/ui/drawing/FlatTransform.h"

namespace engine {

class RectPart;

// The place and size of a widget within the one above it. Every object of a canvas has one; it fills the one
// above when nothing else is said.
//
// The fields may be changed at any time, and so may the object's position: whichever was changed last counts.
// On a canvas that fills the screen the object's world position is that of the pivot, in pixels from the
// lower left corner.
class Rect : public Component {
 public:
  static constexpr bool kOnlyOne = true;
  static constexpr bool kIsForEyes = true;

  Anchors Anchor;
  // The point of the widget that Position places, in parts of its size. When nothing else is said that is the
  // side or corner where it is held, or else its middle.
  std::optional<glm::vec2> Pivot;
  glm::vec2 Position{0};     // from the anchors
  glm::vec2 Size{100, 100};  // added to what the anchors span

  static auto Fields() { return engine::Fields<&Rect::Anchor, &Rect::Pivot, &Rect::Position, &Rect::Size>(); }

  // That of the object; made when it has none.
  static Rect& Of(SceneObject& object);
  static Rect* Find(const SceneObject& object);

  // These are up to date with all fields, also before the next frame; only what a row, column or grid
  // arranges waits for that, or for Interface::Update.
  glm::vec2 Extent();
  float Width() { return Extent().x; }
  float Height() { return Extent().y; }
  // Around the pivot, in its own space.
  Region Own();
  // On the screen: lower left, upper left, upper right, lower right.
  std::array<glm::vec2, 4> Corners();

  // Whatever the anchors are. The other side stays as it is.
  void SetWidth(float width);
  void SetHeight(float height);
  // Of the lower left and the upper right corner, from the anchors.
  glm::vec2 MinOffset() const { return Position - Size * PivotPoint(); }
  glm::vec2 MaxOffset() const { return Position + Size * (1.0f - PivotPoint()); }
  void SetMinOffset(const glm::vec2& offset);
  void SetMaxOffset(const glm::vec2& offset);
  glm::vec2 PivotPoint() const;

  // Drawn that much larger, around its middle, and that far away, without being so: for presses and pops.
  float Swelling = 1;
  glm::vec2 Shift{0};

  // Finds its place in the one above it, whose own place is known.
  void Settle(const Rect* above);
  // The same for all above it too.
  void SettleAll();
  // From its own space to that of the one above it.
  FlatTransform ToAbove() const;
  // False while it grows, shrinks or turns, compared with the last time this was asked.
  bool IsAtRest(const FlatTransform& onScreen);
  const std::vector<RectPart*>& Parts();
  // From the screen, as it was shown last.
  glm::vec2 ToLocal(const glm::vec2& pixel) const { return last_.ToLocal(pixel); }
  // Nobody has given it a size: rows and columns make it as large as what it shows.
  bool IsImplied() const { return isImplied_; }

  void OnCreated() override;

 private:
  glm::vec2 extent_{0};
  glm::vec2 aboveExtent_{0};
  glm::vec2 settledPosition_{0};
  glm::vec3 written_{0};
  FlatTransform last_;
  bool wasShown_ = false;
  bool isImplied_ = false;
  std::vector<Object::Id> known_;  // the components that `parts_` was made from
  std::vector<RectPart*> parts_;
};

}  // namespace engine

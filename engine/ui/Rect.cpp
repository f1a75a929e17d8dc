/*
 * Works out where a rectangle lies in the one above it. Settle turns the anchors, Size and
 * Position into an extent and the object's local position. SettleAll does this from the topmost
 * rectangle down, after the running parts of each object have set its fields. Extent, Corners,
 * SetWidth and SetHeight call it first, while Own and ToAbove use the extent that was settled
 * last.
 */
#include "engine/ui/Rect.h"

#include "engine/ui/RectPart.h"

namespace engine {
namespace {

const Registered<Rect> registeredRect;

glm::vec2 Flat(const glm::vec3& point) {
  return {point.x, point.y};
}

}  // namespace

Rect* Rect::Find(const SceneObject& object) {
  static const ComponentType* const type = &ComponentTypeOf<Rect>();
  for (Component* component : object.Components()) {
    if (&component->GetType() == type) return static_cast<Rect*>(component);
  }
  return nullptr;
}

Rect& Rect::Of(SceneObject& object) {
  if (Rect* present = Find(object)) return *present;
  return object.Add<Rect>([](Rect& rect) {
    rect.Anchor = Anchors::Fill();
    rect.Size = {0, 0};
    rect.isImplied_ = true;
  });
}

glm::vec2 Rect::PivotPoint() const {
  if (Pivot) return *Pivot;
  return {Anchor.min.x == Anchor.max.x ? Anchor.min.x : 0.5f,
          Anchor.min.y == Anchor.max.y ? Anchor.min.y : 0.5f};
}

void Rect::OnCreated() {
  // Kept from here on, so that a later change of Anchor doesn't move the pivot.
  if (!Pivot) Pivot = PivotPoint();
}

void Rect::Settle(const Rect* above) {
  if (!above) {  // the canvas places itself
    extent_ = Size;
    return;
  }
  const glm::vec2 pivot = PivotPoint();
  // Places are counted from the pivot of the one above: with a width of 1000 and a pivot of 0.5
  // its left edge is at -500.
  const glm::vec2 corner = -above->PivotPoint() * above->extent_;
  const glm::vec2 from = corner + Anchor.min * above->extent_;
  const glm::vec2 to = corner + Anchor.max * above->extent_;
  const glm::vec2 held = glm::mix(from, to, pivot);
  aboveExtent_ = above->extent_;
  extent_ = to - from + Size;

  glm::vec3 local = Owner().LocalPosition();
  // The object was moved since the last call and Position wasn't changed, so Position takes over
  // the move. If both were changed, Position wins.
  if (local != written_ && Position == settledPosition_) Position = Flat(local) - held;
  settledPosition_ = Position;
  const glm::vec2 place = held + Position;
  if (Flat(local) != place) Owner().SetLocalPosition({place, local.z});
  // The next call compares with this to notice a move from elsewhere.
  written_ = Owner().LocalPosition();
}

void Rect::SettleAll() {
  Rect* above = Owner().Parent() ? Find(*Owner().Parent()) : nullptr;
  // Has to come first, because Settle reads the extent of the one above.
  if (above) above->SettleAll();
  for (RectPart* part : Parts()) {
    if (part->IsRunning()) part->Fit(*this);
  }
  Settle(above);
}

glm::vec2 Rect::Extent() {
  SettleAll();
  return extent_;
}

Region Rect::Own() {
  const glm::vec2 corner = -PivotPoint() * extent_;
  return {corner, corner + extent_};
}

std::array<glm::vec2, 4> Rect::Corners() {
  SettleAll();
  const Region own = Own();
  const auto corner = [&](float x, float y) { return Flat(Owner().ToWorld({x, y, 0})); };
  return {corner(own.min.x, own.min.y), corner(own.min.x, own.max.y), corner(own.max.x, own.max.y),
          corner(own.max.x, own.min.y)};
}

void Rect::SetWidth(float width) {
  SettleAll();
  // Size is what the anchors don't span: stretched over a width of 1000, a wanted width of 900
  // gives -100.
  Size.x = width - aboveExtent_.x * (Anchor.max.x - Anchor.min.x);
}

void Rect::SetHeight(float height) {
  SettleAll();
  Size.y = height - aboveExtent_.y * (Anchor.max.y - Anchor.min.y);
}

void Rect::SetMinOffset(const glm::vec2& offset) {
  const glm::vec2 moved = offset - MinOffset();
  Size -= moved;
  // Keeps the upper right corner in place. With the pivot in the middle, an offset greater by 10
  // takes 10 from Size and moves Position by 5.
  Position += moved * (1.0f - PivotPoint());
}

void Rect::SetMaxOffset(const glm::vec2& offset) {
  const glm::vec2 moved = offset - MaxOffset();
  Size += moved;
  Position += moved * PivotPoint();
}

FlatTransform Rect::ToAbove() const {
  const glm::vec3& scale = Owner().LocalScale();
  FlatTransform own{{scale.x, 0}, {0, scale.y}, Flat(Owner().LocalPosition())};
  if (Owner().LocalRotation() != glm::quat(1, 0, 0, 0)) {
    const glm::mat3 turned = glm::mat3_cast(Owner().LocalRotation());
    own.x = Flat(turned[0]) * scale.x;
    own.y = Flat(turned[1]) * scale.y;
  }
  if (Swelling == 1 && Shift == glm::vec2(0)) return own;
  const glm::vec2 middle = (0.5f - PivotPoint()) * extent_;
  // The added move keeps the middle where it is: for a middle at 100 and a Swelling of 1.2 it is
  // -20, and 120 - 20 is 100 again.
  return own * FlatTransform{{Swelling, 0}, {0, Swelling}, middle * (1 - Swelling) + Shift};
}

bool Rect::IsAtRest(const FlatTransform& onScreen) {
  // Only the axes are compared, so a mere move counts as rest, and so does the first call.
  const bool isAtRest = !wasShown_ || (onScreen.x == last_.x && onScreen.y == last_.y);
  last_ = onScreen;
  wasShown_ = true;
  return isAtRest;
}

const std::vector<RectPart*>& Rect::Parts() {
  const auto& components = Owner().Components();
  // The casts are repeated only when the ids differ from those the list was made from.
  if (!std::ranges::equal(components, known_, {}, &Component::GetId)) {
    known_.clear();
    parts_.clear();
    for (Component* component : components) {
      known_.push_back(component->GetId());
      if (auto* part = dynamic_cast<RectPart*>(component)) parts_.push_back(part);
    }
  }
  return parts_;
}

}  // namespace engine

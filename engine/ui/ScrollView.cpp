/*
 * Scrolls by changing the Position of Content: with the finger, with the speed left after a drag,
 * or straight to a wanted place. FindGap tells how far the content is from where it may be.
 * SetPosition and Reveal close that gap at once, OnLateUpdate does so little by little, and a drag
 * that starts a step with a gap is followed only in part.
 */
#include "engine/ui/ScrollView.h"

#include "engine/scene/Time.h"

namespace engine {
namespace {

const Registered<ScrollView> registeredScrollView;

constexpr float kRubber = 0.45f;  // how much of a pull beyond the edge is followed
constexpr float kSlowing = 2.2f;  // of content that was let go, a second
constexpr float kReturning = 14;  // back to the edge

// What there is to scroll along one side, and how far the content is from where it may be.
float GapOf(float viewFrom, float viewTo, float from, float to, bool staysAtEnd) {
  // Content that fits has one resting place, at the upper end of the axis or at the lower one.
  if (to - from <= viewTo - viewFrom) return staysAtEnd ? viewTo - to : viewFrom - from;
  // For a view from 0 to 100, content from 20 to 320 gives -20, and content from -50 to 250 gives
  // 0.
  return from > viewFrom ? viewFrom - from : to < viewTo ? viewTo - to : 0;
}

}  // namespace

void ScrollView::OnCreated() {
  const auto& children = Owner().Children();
  if (!Content && !children.empty()) Content = &Rect::Of(*children.front());
}

void ScrollView::OnStart() {
  // A place that was set before the start is kept.
  if (!isPlaced_) ScrollToTop();
}

glm::vec2 ScrollView::FindGap() {
  const Region view{-Place().PivotPoint() * ViewSize(), (1.0f - Place().PivotPoint()) * ViewSize()};
  // Has to come before LocalPosition is read: asking for the size also settles the content, which
  // brings a changed Position into the object.
  const glm::vec2 size = ContentSize();
  const glm::vec2 from = glm::vec2(Content->Owner().LocalPosition()) - Content->PivotPoint() * size;
  return {Horizontal ? GapOf(view.min.x, view.max.x, from.x, from.x + size.x, false) : 0,
          Vertical ? GapOf(view.min.y, view.max.y, from.y, from.y + size.y, true) : 0};
}

void ScrollView::Move(const glm::vec2& way) {
  Content->Position += way * glm::vec2(Horizontal, Vertical);
}

glm::vec2 ScrollView::Position() {
  if (!Content) return {0, 1};
  const glm::vec2 rest = ContentSize() - ViewSize();
  const glm::vec2 view = -Place().PivotPoint() * ViewSize();
  const glm::vec2 from = glm::vec2(Content->Owner().LocalPosition()) - Content->PivotPoint() * ContentSize();
  // Content of 1000 in a view of 600 leaves 400 to scroll; with its lower edge 100 below the
  // view's, y is 0.25.
  return {rest.x > 0 ? (view.x - from.x) / rest.x : 0, rest.y > 0 ? (view.y - from.y) / rest.y : 1};
}

void ScrollView::SetPosition(const glm::vec2& position) {
  if (!Content) return;
  isPlaced_ = true;
  speed_ = {0, 0};
  const glm::vec2 rest = glm::max(ContentSize() - ViewSize(), glm::vec2(0));
  // Content moves up as the position falls: from 1 to 0.5 with 400 to scroll is 200 upwards.
  Move((Position() - position) * rest);
  Move(FindGap());
}

void ScrollView::Reveal(Rect& part) {
  if (!Content) return;
  isPlaced_ = true;
  speed_ = {0, 0};
  const auto middleOf = [this](Rect& rect) {
    const auto corners = rect.Corners();
    return Place().ToLocal((corners[0] + corners[2]) * 0.5f);
  };
  Move(middleOf(Place()) - middleOf(part));
  Move(FindGap());
}

void ScrollView::OnDragBegan(const Touch& /*touch*/) {
  isDragged_ = true;
  speed_ = {0, 0};
}

void ScrollView::OnDragged(const Touch& touch, const glm::vec2& moved) {
  if (!Content) return;
  Rect& rect = Place();
  const glm::vec2 way = rect.ToLocal(touch.position) - rect.ToLocal(touch.position - moved);
  const glm::vec2 gap = FindGap();
  const glm::vec2 followed = way * glm::vec2(gap.x != 0 ? kRubber : 1, gap.y != 0 ? kRubber : 1);
  Move(followed);
  // The lower limit keeps a very short frame from giving a huge speed, and a frame of 0 from
  // dividing by it.
  const float seconds = std::max(Time::RealDelta(), 0.004f);
  speed_ = glm::mix(speed_, followed / seconds, 0.5f);
}

void ScrollView::OnDragEnded(const Touch& /*touch*/) {
  isDragged_ = false;
}

void ScrollView::OnLateUpdate() {
  if (!Content || isDragged_) return;
  const float seconds = std::min(Time::RealDelta(), 0.05f);
  const glm::vec2 gap = FindGap();
  // The exponential makes the return independent of the frame rate: 0.05 seconds close about half
  // the gap.
  Move(speed_ * seconds + gap * (1 - std::exp(-kReturning * seconds)));
  speed_ *= std::exp(-(gap == glm::vec2(0) ? kSlowing : kReturning) * seconds);
  if (glm::length(speed_) < 5) speed_ = {0, 0};
}

void ScrollView::EnterBelow(RectScope& scope) {
  scope.clip = scope.clip.Common(scope.place.Around(Place().Own()));
}

}  // namespace engine

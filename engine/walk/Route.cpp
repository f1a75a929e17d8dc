/*
 * Keeps a walker's strip of polygons in step with its place on the mesh. Stand has to come first,
 * since searches and moves begin at the first polygon of the strip. A search replaces the strip
 * and the end; Move then shifts the start and mends the front of the strip, without a new search.
 * Corners are pulled out of the strip on demand, and LookAhead remembers the line to the next one
 * to save that work.
 */
#include "engine/walk/Route.h"

#include <DetourNavMeshQuery.h>

#include "engine/walk/Footprint.h"

namespace engine {

void Route::Stand(const WalkMesh::Place& place) {
  start_ = end_ = place.position;
  polygons_.assign(1, place.polygon);
  line_.reset();
}

PathStatus Route::Find(const WalkMesh::Place& goal) {
  Strip strip;
  WalkMesh::Query().findPath(polygons_.front(), goal.polygon, &start_.x, &goal.position.x,
                             &WalkMesh::Filter(), strip.polygons.data(), &strip.num, kMostPolygons);
  // A search that yields no polygon leaves the old strip and end as they were.
  return Follow(strip, goal);
}

PathStatus Route::FindCarefully(const WalkMesh::Place& goal) {
  Strip strip;
  dtNavMeshQuery& query = WalkMesh::Query();
  query.initSlicedFindPath(polygons_.front(), goal.polygon, &start_.x, &goal.position.x, &WalkMesh::Filter(),
                           DT_FINDPATH_ANY_ANGLE);
  // The sliced search is used only for its any-angle option, so all its iterations run at once.
  // The three calls have to keep this order.
  query.updateSlicedFindPath(std::numeric_limits<int>::max(), nullptr);
  query.finalizeSlicedFindPath(strip.polygons.data(), &strip.num, kMostPolygons);
  return Follow(strip, goal);
}

PathStatus Route::Follow(const Strip& strip, const WalkMesh::Place& goal) {
  if (strip.num == 0) return PathStatus::Invalid;
  polygons_.assign(strip.polygons.begin(), strip.polygons.begin() + strip.num);
  // The remembered line led to a corner of the old strip.
  line_.reset();
  end_ = goal.position;
  if (polygons_.back() == goal.polygon) return PathStatus::Complete;
  // The strip ends early, so the end moves to the point of its last polygon that is closest to the
  // goal.
  WalkMesh::Query().closestPointOnPoly(polygons_.back(), &goal.position.x, &end_.x, nullptr);
  return PathStatus::Partial;
}

float Route::Length() const {
  std::array<glm::vec3, 64> corners;  // far more than any way through a town has
  const size_t count = FindCorners(corners);
  float length = 0;
  // The first corner is the start itself, so the sum begins with the way from there to the second.
  // Corners beyond the 64th would not be counted.
  for (size_t i = 1; i < count; ++i) length += glm::distance(corners[i - 1], corners[i]);
  return length;
}

bool Route::IsWhole() const {
  const dtNavMeshQuery& query = WalkMesh::Query();
  return std::ranges::all_of(
      polygons_, [&](uint32_t polygon) { return query.isValidPolyRef(polygon, &WalkMesh::Filter()); });
}

// What lies exactly between two polygons may count to neither: then the way seems to end there, or leads to a
// wall far away. One of them has what lies a little beside it.
void Route::Move(const glm::vec3& point) {
  constexpr float kBeside = 0.002f;
  const glm::vec2 way = OnGround(point - start_);
  const float length = glm::length(way);
  // Besides sparing work, this keeps the division by the length below away from zero.
  if (length < kBeside / 10) return;
  floor_.StandOn(polygons_.front());
  // Still over the same polygon: the strip stays as it is, and no query is needed.
  if (floor_.IsBelow(point)) {
    start_ = {point.x, floor_.Height(), point.z};
    return;
  }
  // At right angles to the way and 0.002 long, whatever the length of the move.
  const glm::vec3 aside = glm::vec3(way.y, 0, -way.x) * (kBeside / length);
  const auto missing = [&](const Step& step) {
    return glm::distance(OnGround(step.reached), OnGround(point));
  };
  Step step = Slide(point);
  for (const glm::vec3& other : {point + aside, point - aside}) {
    // The sides are tried only while more than half of the way is missing, and one replaces the
    // result only if it gets closer to the point.
    if (missing(step) <= length / 2) break;
    const Step another = Slide(other);
    if (missing(another) < missing(step)) step = another;
  }
  // Stays put when the query gave no polygons, or when the result is farther from the point than
  // the start is.
  if (step.passedNum == 0 || missing(step) > length) return;
  Join(std::span(step.passed).first(static_cast<size_t>(step.passedNum)));
  // The query moves along the surface without fitting the height to it. This has to follow Join,
  // which makes the polygon reached the first one.
  WalkMesh::Query().getPolyHeight(polygons_.front(), &step.reached.x, &step.reached.y);
  start_ = step.reached;
}

Route::Step Route::Slide(const glm::vec3& point) const {
  Step step{.reached = start_, .passed = {}};
  WalkMesh::Query().moveAlongSurface(polygons_.front(), &start_.x, &point.x, &WalkMesh::Filter(),
                                     &step.reached.x, step.passed.data(), &step.passedNum,
                                     static_cast<int>(step.passed.size()));
  return step;
}

// The strip now begins where the walker is: what it has passed falls away, and where it was pushed off the
// strip, the way back comes before the rest.
void Route::Join(std::span<const uint32_t> passed) {
  // It never left its polygon, so the strip still fits.
  if (passed.size() == 1 && passed.front() == polygons_.front()) return;
  // From the back, so that the longest possible part falls away. With a strip A B C D and A B X
  // passed, they meet at B; A goes, X is put in front, and X B C D remains. With A B C passed,
  // just C D is left.
  for (size_t kept = polygons_.size(); kept-- > 0;) {
    const auto meeting = std::ranges::find(passed, polygons_[kept]);
    if (meeting == passed.end()) continue;
    polygons_.erase(polygons_.begin(), polygons_.begin() + static_cast<std::ptrdiff_t>(kept));
    polygons_.insert(polygons_.begin(), passed.rbegin(), std::make_reverse_iterator(meeting + 1));
    return;
  }
}

// The first corner given is the start, so the one to head for is the second. The span must not be
// empty.
size_t Route::FindCorners(std::span<glm::vec3> corners) const {
  int count = 0;
  WalkMesh::Query().findStraightPath(&start_.x, &end_.x, polygons_.data(), static_cast<int>(polygons_.size()),
                                     &corners.front().x, nullptr, nullptr, &count,
                                     static_cast<int>(corners.size()));
  return static_cast<size_t>(count);
}

bool Route::IsStraightTo(const glm::vec3& point) const {
  constexpr float kRounding = 1.01f;
  dtRaycastHit hit{};
  WalkMesh::Query().raycast(polygons_.front(), &start_.x, &point.x, &WalkMesh::Filter(), DT_RAYCAST_USE_COSTS,
                            &hit);
  // FLT_MAX means that the ray met no wall. The cost exceeds the length where the ray crosses an
  // area that costs more than one; one percent is left for rounding, so 10 units may cost 10.1.
  return hit.t == FLT_MAX && hit.pathCost <= kRounding * glm::distance(start_, point);
}

Route::Ahead Route::LookAhead() {
  // Walking straight on keeps the line; being pushed off it or coming close to the corner calls
  // for a new one.
  if (!line_ || !IsOn(*line_)) line_ = FindLine();
  return {line_->corner, glm::distance(start_, line_->corner) + line_->rest};
}

bool Route::IsOn(const Line& line) const {
  constexpr float kBeside = 0.05f;
  const glm::vec2 whole = OnGround(line.corner - line.from);
  const glm::vec2 done = OnGround(start_ - line.from);
  const float length = glm::length(whole);
  if (length < kBeside) return false;
  const float along = glm::dot(done, whole) / length;
  const float beside = (done.x * whole.y - done.y * whole.x) / length;
  // Within 0.05 of the corner the line is given up, so that the next look ahead can find the
  // corner after it.
  return along >= 0 && along < length - kBeside && std::abs(beside) < kBeside;
}

Route::Line Route::FindLine() const {
  std::array<glm::vec3, 5> corners;
  // Most were only pushed aside: they head for the same corner as before, and what follows it is the same
  // too.
  const bool isAside = line_ && FindCorners(std::span(corners).first(2)) == 2 && corners[1] == line_->corner;
  if (isAside) return {start_, line_->corner, line_->rest};
  const size_t count = FindCorners(corners);
  if (count < 2) return {start_, end_, 0};
  // A full array may hide further corners, so the rest counts as infinite, and adding to it below
  // changes nothing.
  float rest = count < corners.size() ? 0 : INFINITY;
  for (size_t i = 2; i < count; ++i) rest += glm::distance(corners[i - 1], corners[i]);
  return {start_, corners[1], rest};
}

}  // namespace engine

#include "engine/walk/Mover.h"

#include "engine/scene/Time.h"
#include "engine/walk/Crowd.h"
#include "engine/walk/Terrain.h"
#include "engine/walk/WalkMesh.h"

namespace engine {
namespace {

const Registered<Mover> registeredMover;

constexpr float kFall = 20;   // units a second
constexpr float kWayOut = 8;  // out of a wall that has come up around it

// To the wall that it is deepest in; without a direction when it is in none.
Footprint::Gap FindDeepest(const glm::vec2& position, float radius) {
  Footprint::Gap deepest{radius - 1e-4f, {}};
  Terrain::VisitBlocks(position, [&](const Terrain::Part& part) {
    if (part.kind != TerrainKind::Wall) return;
    const Footprint::Gap gap = part.footprint.Get().Measure(position);
    if (gap.distance < deepest.distance) deepest = gap;
  });
  return deepest;
}

// False when it is in no wall.
bool LeaveWall(glm::vec2& position, float radius) {
  const Footprint::Gap deepest = FindDeepest(position, radius);
  position += deepest.normal * (radius - deepest.distance);
  return deepest.normal != glm::vec2(0);
}

}  // namespace

void Mover::OnEnabled() {
  Crowd::Join(*this);
}

void Mover::OnDisabled() {
  velocity_ = {};
  Crowd::Leave(*this);
}

bool Mover::IsResting() const {
  return !IsRunning() || Crowd::Walks(Owner());
}

Walker Mover::Describe() const {
  const glm::vec3 position = Owner().Position();
  return {.position = OnGround(position),
          .velocity = OnGround(velocity_),
          .radius = Radius,
          .bottom = position.y,
          .top = position.y + Height,
          .isGuest = true};
}

void Mover::Move(const glm::vec3& velocity) {
  velocity_ = {};
  const float seconds = Time::Delta();
  if (IsResting() || seconds <= 0) return;

  const glm::vec3 start = Owner().Position();
  const glm::vec2 way = OnGround(velocity) * seconds;
  // In steps so short that no wall is skipped, however thin it is.
  const int steps = 1 + static_cast<int>(glm::length(way) / (Radius / 2));
  const float most = std::max(glm::length(way), kWayOut * seconds) / static_cast<float>(steps);
  glm::vec2 place = OnGround(start);
  for (int i = 0; i < steps; ++i) place = Slide(place, way / static_cast<float>(steps), most);

  glm::vec3 end(place.x, start.y, place.y);
  if (const auto ground = WalkMesh::Nearest(end, 1)) {
    end.y = std::max(ground.position.y, start.y - kFall * seconds);
  }
  velocity_ = (end - start) / seconds;
  Owner().SetPosition(end);
}

glm::vec2 Mover::Slide(const glm::vec2& from, const glm::vec2& step, float most) const {
  constexpr int kMostWalls = 8;  // that hold it at the same time
  glm::vec2 to = from + step;
  int walls = 0;
  while (walls < kMostWalls && LeaveWall(to, Radius)) ++walls;
  // No room between them. It may stand there already, since one has come up beside another; then it squeezes out.
  const bool isStuck = walls == kMostWalls;
  if (isStuck && FindDeepest(to, Radius).distance <= FindDeepest(from, Radius).distance) return from;
  // Where a wall has come up around it, it walks out instead of jumping.
  const glm::vec2 moved = to - from;
  const float distance = glm::length(moved);
  return distance > most ? from + moved * (most / distance) : to;
}

}  // namespace engine

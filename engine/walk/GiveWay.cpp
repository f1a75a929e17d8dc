#include "engine/walk/GiveWay.h"

#include "engine/walk/MeshTile.h"
#include "engine/walk/Terrain.h"

namespace engine {
namespace {

constexpr float kHorizon = 1.0f;      // seconds ahead that walkers mind each other
constexpr float kSight = 6;
constexpr float kWallHorizon = 0.15f;
constexpr int kMostNeighbours = 10;

float Cross(const glm::vec2& a, const glm::vec2& b) {
  return a.x * b.y - a.y * b.x;
}

}  // namespace

void GiveWay::FindNeighbours(int index) {
  const Walker& self = Walkers[static_cast<size_t>(index)];
  neighbours_.clear();
  const GroundBox sight{self.position - kSight, self.position + kSight};
  grid_.Visit(sight, [&](int other) {
    if (other == index) return;
    const glm::vec2 way = Walkers[static_cast<size_t>(other)].position - self.position;
    if (glm::dot(way, way) < kSight * kSight) neighbours_.push_back(other);
  });
  if (neighbours_.size() > kMostNeighbours) {
    const auto distance = [&](int other) {
      const glm::vec2 way = Walkers[static_cast<size_t>(other)].position - self.position;
      return glm::dot(way, way);
    };
    std::ranges::nth_element(neighbours_, neighbours_.begin() + kMostNeighbours, {}, distance);
    neighbours_.resize(kMostNeighbours);
  }
}

glm::vec2 GiveWay::ChooseVelocity(int index, float seconds) {
  const Walker& self = Walkers[static_cast<size_t>(index)];
  FindNeighbours(index);
  limits_.clear();
  for (const int other : neighbours_) {
    const Walker& them = Walkers[static_cast<size_t>(other)];
    const glm::vec2 way = them.position - self.position;
    const glm::vec2 closing = self.velocity - them.velocity;
    const float reach = self.radius + them.radius;
    const float distance = glm::length(way);
    glm::vec2 normal;
    float change;  // along the normal, that would just avoid them
    const float horizon = distance > reach ? kHorizon : seconds;
    const glm::vec2 w = closing - way / horizon;
    const float wLength = glm::length(w);
    const float dot = glm::dot(w, way);
    if (distance <= reach || (dot < 0 && dot * dot > reach * reach * wLength * wLength)) {
      normal = wLength > 1e-5f ? w / wLength : -way / distance;
      change = reach / horizon - wLength;
    } else {
      const float leg = std::sqrt(distance * distance - reach * reach);
      // Whoever meets head on steps to the right.
      glm::vec2 along;
      if (Cross(way, w) > 0.0f) {
        along = glm::vec2(way.x * leg - way.y * reach, way.x * reach + way.y * leg) / (distance * distance);
      } else {
        along = -glm::vec2(way.x * leg + way.y * reach, -way.x * reach + way.y * leg) / (distance * distance);
      }
      normal = {-along.y, along.x};
      change = -glm::dot(closing, normal);
    }
    float share = 0.5f;
    if (!them.isWalking) share = 1;
    limits_.push_back({normal, glm::dot(self.velocity, normal) + share * change});
  }
  Terrain::VisitBlocks(self.position, [&](const Terrain::Part& part) {
    const auto gap = part.footprint.Measure(self.position);
    const float room = gap.distance - MeshTile::kClearance;
    if (room < self.speed * kWallHorizon) limits_.push_back({gap.normal, -std::max(room, 0.0f) / kWallHorizon});
  });
  glm::vec2 velocity = self.wish;
  for (int round = 0; round < 8; ++round) {
    bool isFine = true;
    for (const HalfPlane& limit : limits_) {
      const float missing = limit.offset - glm::dot(velocity, limit.normal);
      if (missing <= 1e-4f) continue;
      velocity += missing * limit.normal;
      isFine = false;
    }
    if (isFine) break;
    const float speed = glm::length(velocity);
    if (speed > self.speed) velocity *= self.speed / speed;
  }
  const glm::vec2 change = velocity - self.velocity;
  const float most = self.acceleration * seconds;
  const float length = glm::length(change);
  return length > most ? self.velocity + change * (most / length) : velocity;
}

void GiveWay::Step(float seconds) {
  grid_.Clear();
  for (size_t i = 0; i < Walkers.size(); ++i) grid_.Add(Walkers[i].position, static_cast<int>(i));
  grid_.Sort();
  chosen_.resize(Walkers.size());
  for (size_t i = 0; i < Walkers.size(); ++i) {
    chosen_[i] = Walkers[i].isWalking ? ChooseVelocity(static_cast<int>(i), seconds) : glm::vec2(0);
  }
  for (size_t i = 0; i < Walkers.size(); ++i) {
    Walkers[i].velocity = chosen_[i];
    Walkers[i].position += chosen_[i] * seconds;
  }
  Separate(seconds);
}

void GiveWay::Separate(float) {
  for (size_t i = 0; i < Walkers.size(); ++i) {
    Walker& self = Walkers[i];
    const float sight = 2.5f;
    grid_.Visit(GroundBox{self.position - sight, self.position + sight}, [&](int other) {
      if (other <= static_cast<int>(i)) return;
      Walker& them = Walkers[static_cast<size_t>(other)];
      const glm::vec2 way = them.position - self.position;
      const float distance = glm::length(way);
      const float overlap = self.radius + them.radius - distance;
      if (overlap <= 0 || distance < 1e-5f || (!self.isWalking && !them.isWalking)) return;
      const float share = !self.isWalking ? 0 : !them.isWalking ? 1 : 0.5f;
      self.position -= way / distance * overlap * share;
      them.position += way / distance * overlap * (1 - share);
    });
  }
}

}  // namespace engine

#include "engine/walk/GiveWay.h"

#include "engine/walk/MeshTile.h"
#include "engine/walk/Terrain.h"

namespace engine {
namespace {

#define TUNE(name, value)                                             \
  ([] {                                                               \
    static const float v = getenv(name) ? atof(getenv(name)) : value; \
    return v;                                                         \
  }())

constexpr float kSight = 6;
constexpr float kPatienceWithGuests = 1;  // seconds
constexpr size_t kMostNeighbours = 10;
#define kForesight TUNE("HOR", 0.3f)
#define kWallForesight TUNE("WHOR", 0.06f)
#define kPatience TUNE("LATE", 2.5f)

float Cross(const glm::vec2& a, const glm::vec2& b) {
  return a.x * b.y - a.y * b.x;
}

// How far two walkers keep apart. Whoever is held up for long makes itself thin rather than be stuck for
// ever.
float Reach(const Walker& a, const Walker& b) {
  const float delay = std::max(a.mood.delay, b.mood.delay);
  return (a.radius + b.radius) *
         (1 - TUNE("THIN", 0.5f) * std::clamp((delay - TUNE("THINAT", 3.5f)), 0.0f, 1.0f));
}

// The part that the first of two walkers takes in avoiding the other, from 0 to 1.
float ShareOf(const Walker& self, const Walker& other) {
  if (!other.isWalking) return 1;
  const auto urgency = [](const Walker& walker) {
    return TUNE("URGE", 0.25f) * std::max(walker.mood.delay - kPatience, 0.0f) +
           (walker.mood.isHemmedIn ? TUNE("HEM", 0.3f) : 0.0f) -
           TUNE("PRIO", 0.002f) * static_cast<float>(walker.priority);
  };
  return std::clamp(0.5f + urgency(other) - urgency(self), 0.0f, 1.0f);
}

}  // namespace

void GiveWay::Step(std::span<Walker> walkers, float seconds) {
  grid_.Clear();
  for (size_t i = 0; i < walkers.size(); ++i) grid_.Add(walkers[i].position, static_cast<int>(i));
  grid_.Sort();

  chosen_.assign(walkers.size(), glm::vec2(0));
  moods_.assign(walkers.size(), {});
  for (size_t i = 0; i < walkers.size(); ++i) {
    const Walker& self = walkers[i];
    if (!self.isWalking) continue;
    FindNeighbours(walkers, self);
    limits_.clear();
    MindOthers(self, seconds);
    Walker::Mood& mood = moods_[i];
    mood.isHemmedIn = MindWalls(self);
    chosen_[i] = Choose(self, seconds);
    const bool isSlow = glm::dot(chosen_[i], self.wish) < 0.3f * glm::dot(self.wish, self.wish);
    mood.delay = std::clamp(self.mood.delay + (isSlow ? seconds : -2 * seconds), 0.0f, 5.0f);
    mood.isTooLate = mood.delay > 0.3f && IsTooLate(self);
  }
  for (size_t i = 0; i < walkers.size(); ++i) {
    walkers[i].mood = moods_[i];
    walkers[i].velocity = chosen_[i];
    walkers[i].position += chosen_[i] * seconds;
  }
  Separate(walkers, seconds);
}

void GiveWay::FindNeighbours(std::span<const Walker> walkers, const Walker& self) {
  const auto distance = [&](const Walker* other) {
    const glm::vec2 way = other->position - self.position;
    return glm::dot(way, way);
  };
  neighbours_.clear();
  grid_.Visit(GroundBox{self.position, self.position}.Widened(kSight), [&](int index) {
    const Walker* other = &walkers[static_cast<size_t>(index)];
    if (other != &self && distance(other) < kSight * kSight) neighbours_.push_back(other);
  });
  if (neighbours_.size() <= kMostNeighbours) return;
  std::ranges::nth_element(neighbours_, neighbours_.begin() + kMostNeighbours, {}, distance);
  neighbours_.resize(kMostNeighbours);
}

// Seen from one walker, the velocities that end in a collision with another within the time it looks ahead
// form a cone with a round tip. The limit is the line along the cone's nearest side.
void GiveWay::MindOthers(const Walker& self, float seconds) {
  // What happens after it has arrived is no longer its concern.
  const float foresight = std::clamp(self.toGoal / std::max(self.speed, 0.1f), 0.1f, kForesight);
  for (const Walker* other : neighbours_) {
    if (other->isGuest && self.mood.delay > kPatienceWithGuests) continue;
    const glm::vec2 way = other->position - self.position;
    const glm::vec2 closing = self.velocity - other->velocity;
    const float distance = std::max(glm::length(way), 1e-3f);
    const float reach = Reach(self, *other);
    const float time = distance > reach ? foresight : seconds;
    const glm::vec2 fromTip = closing - way / time;
    const float tipDistance = std::max(glm::length(fromTip), 1e-5f);
    const float along = glm::dot(fromTip, way);

    glm::vec2 normal;
    float change;  // of the velocity, along the normal, that leads to the line
    if (distance <= reach || (along < 0 && along * along > reach * reach * tipDistance * tipDistance)) {
      normal = fromTip / tipDistance;
      change = reach / time - tipDistance;
    } else {
      // Both step to the same hand, unless the other way is clearly shorter.
      const float side = Cross(way, fromTip) > TUNE("BIAS", 0.3f) * distance * tipDistance ? 1.0f : -1.0f;
      const float leg = std::sqrt(distance * distance - reach * reach);
      normal = (side * leg * glm::vec2(-way.y, way.x) - reach * way) / (distance * distance);
      change = -glm::dot(closing, normal);
    }
    // Who gives way does most of what has to be done, and leaves most of the room that there is.
    const float share = ShareOf(self, *other);
    const float part = change > 0 || !other->isWalking ? share : 1 - share;
    limits_.push_back({normal, glm::dot(self.velocity, normal) + part * change});
  }
}

// True between two walls that face each other.
bool GiveWay::MindWalls(const Walker& self) {
  std::array<Footprint::Gap, 8> gaps;
  size_t count = 0;
  bool isHemmedIn = false;
  Terrain::VisitBlocks(self.position, [&](const Terrain::Part& part) {
    const Footprint::Gap gap = part.footprint.Measure(self.position);
    const float room = std::max(gap.distance - MeshTile::kClearance + 0.15f, 0.0f);
    if (room < self.speed * kWallForesight) limits_.push_back({gap.normal, -room / kWallForesight});
    if (gap.distance > 3.4f || count == gaps.size()) return;
    for (size_t i = 0; i < count; ++i) {
      isHemmedIn |= gaps[i].distance + gap.distance < 3.4f && glm::dot(gaps[i].normal, gap.normal) < -0.4f;
    }
    gaps[count++] = gap;
  });
  return isHemmedIn;
}

glm::vec2 GiveWay::Choose(const Walker& self, float seconds) const {
  glm::vec2 velocity = self.wish;
  const bool isStopping = self.wish == glm::vec2(0);
  // Corrected limit by limit, it comes to rest where all of them are kept, or nearly so where that can't be.
  for (int round = 0; round < 8 && !isStopping; ++round) {
    bool isFine = true;
    for (const Limit& limit : limits_) {
      const float missing = limit.least - glm::dot(velocity, limit.normal);
      if (missing <= 1e-4f) continue;
      velocity += missing * limit.normal;
      isFine = false;
    }
    if (isFine) break;
    const float speed = glm::length(velocity);
    if (speed > self.speed) velocity *= self.speed / speed;
  }
  const glm::vec2 change = velocity - self.velocity;
  const float needed = glm::length(change);
  const float most = self.acceleration * seconds;
  return needed > most ? self.velocity + change * (most / needed) : velocity;
}

bool GiveWay::IsTooLate(const Walker& self) const {
  if (self.toGoal > kSight) return false;
  bool isTaken = false;
  bool isBefore = false;
  for (const Walker* other : neighbours_) {
    if (other->isWalking || other->isGuest) continue;
    const float reach = self.radius + other->radius;
    const glm::vec2 way = other->position - self.position;
    isTaken |= glm::distance(other->position, self.goal) < reach;
    isBefore |= glm::length(way) < 1.2f * reach && glm::dot(way, self.goal - self.position) > 0;
  }
  return isTaken && isBefore;
}

// Whoever touches all the same is moved apart.
void GiveWay::Separate(std::span<Walker> walkers, float seconds) const {
  const float most = TUNE("NUDGE", 10) * seconds;
  for (size_t i = 0; i < walkers.size(); ++i) {
    Walker& self = walkers[i];
    if (!self.isWalking) continue;
    grid_.Visit(GroundBox{self.position, self.position}.Widened(self.radius + 2), [&](int index) {
      Walker& other = walkers[static_cast<size_t>(index)];
      if (&other == &self || other.isGuest || (other.isWalking && index < static_cast<int>(i))) return;
      const glm::vec2 way = other.position - self.position;
      const float distance = glm::length(way);
      const float overlap = Reach(self, other) - distance;
      if (overlap <= 0 || distance < 1e-4f) return;
      const glm::vec2 push = way / distance * std::min(overlap, most);
      const float share = other.isWalking ? 0.5f : 1;
      self.position -= push * share;
      other.position += push * (1 - share);
    });
  }
}

}  // namespace engine

#include "engine/walk/GiveWay.h"

#include "engine/walk/MeshTile.h"
#include "engine/walk/Terrain.h"

namespace engine {
namespace {

constexpr float kSight = 6;
constexpr size_t kMostNeighbours = 10;
// Seconds. Looking further ahead makes people polite to the point of blocking a door.
constexpr float kForesight = 0.3f;
constexpr float kWallForesight = 0.06f;
constexpr float kNarrow = 3.4f;  // a doorway, for two who meet in it
constexpr float kPushSpeed = 10;

// What a walker that is held up does, by the seconds for which it has been.
constexpr float kStandsOff = 0.7f;
constexpr float kGoesThroughGuests = 1;
constexpr float kSqueezesPastStanding = 1.5f;
constexpr float kInsists = 2.5f;
constexpr float kSqueezesPastWalking = 3.5f;
constexpr float kGoesThroughAll = 4;
constexpr float kLongestDelay = 5;
constexpr float kNothing = 0.01f;

float Cross(const glm::vec2& a, const glm::vec2& b) {
  return a.x * b.y - a.y * b.x;
}

bool AreOnOneLevel(const Walker& a, const Walker& b) {
  return a.bottom < b.top && b.bottom < a.top;
}

// How far two walkers keep apart. Whoever is held up for long makes itself thin, and in the end goes through
// a queue that stands between two walls, rather than be stuck for ever.
float Reach(const Walker& a, const Walker& b) {
  const float patience = a.isWalking && b.isWalking ? kSqueezesPastWalking : kSqueezesPastStanding;
  const float delay = std::max(a.mood.delay, b.mood.delay);
  const float thinness =
      std::clamp(delay - patience, 0.0f, 1.0f) + std::clamp(delay - kGoesThroughAll, 0.0f, 1.0f);
  return (a.radius + b.radius) * (1 - 0.5f * thinness);
}

float Urgency(const Walker& walker) {
  return 0.25f * std::max(walker.mood.delay - kInsists, 0.0f)  // each second counts for more
         + (walker.mood.isHemmedIn ? 0.3f : 0.0f)              // let people out before you go in
         - 0.002f * static_cast<float>(walker.priority);
}

bool GoesFirst(const Walker& self, const Walker& other) {
  return self.priority != other.priority ? self.priority < other.priority : &self < &other;
}

// The part that the first of two walkers takes in avoiding the other, from 0 to 1.
float ShareOf(const Walker& self, const Walker& other) {
  if (!other.isWalking) return 1;
  // When two stand off with few others about, one steps back. In a crowd that would always hit the same ones.
  const bool areAmongThemselves = !self.mood.isInCrowd && !other.mood.isInCrowd;
  if (areAmongThemselves && std::min(self.mood.delay, other.mood.delay) > kStandsOff) {
    return GoesFirst(self, other) ? 0 : 1;
  }
  return std::clamp(0.5f + Urgency(other) - Urgency(self), 0.0f, 1.0f);
}

}  // namespace

void GiveWay::Step(std::span<Walker> walkers, float seconds) {
  places_.Clear();
  for (const Walker& walker : walkers) places_.Add(walker.position);
  places_.Sort();

  chosen_.resize(walkers.size());
  for (size_t i = 0; i < walkers.size(); ++i) {
    if (walkers[i].isWalking) chosen_[i] = Choose(walkers, walkers[i], seconds);
  }
  for (size_t i = 0; i < walkers.size(); ++i) {
    Walker& walker = walkers[i];
    if (!walker.isWalking) continue;
    walker.velocity = chosen_[i].velocity;
    walker.mood = chosen_[i].mood;
    walker.position += walker.velocity * seconds;
  }
  Separate(walkers, seconds);
}

GiveWay::Choice GiveWay::Choose(std::span<const Walker> walkers, const Walker& self, float seconds) {
  Choice choice;
  FindNeighbours(walkers, self);
  limits_.clear();
  MindOthers(self, seconds);
  choice.mood.isHemmedIn = MindWalls(self);
  choice.mood.isInCrowd = IsInCrowd(self);
  choice.velocity = Accelerate(self, NearestToWish(self), seconds);

  const bool isSlow = glm::dot(choice.velocity, self.wish) < 0.3f * glm::dot(self.wish, self.wish);
  const float change = isSlow ? seconds : -2 * seconds;
  choice.mood.delay = std::clamp(self.mood.delay + change, 0.0f, kLongestDelay);
  choice.mood.isTooLate = isSlow && IsTooLate(self);
  return choice;
}

void GiveWay::FindNeighbours(std::span<const Walker> walkers, const Walker& self) {
  const auto distance = [&](const Walker* other) {
    const glm::vec2 way = other->position - self.position;
    return glm::dot(way, way);
  };
  neighbours_.clear();
  places_.Visit(GroundBox{self.position, self.position}.Widened(kSight), [&](int index) {
    const Walker* other = &walkers[static_cast<size_t>(index)];
    if (other == &self || distance(other) > kSight * kSight || !AreOnOneLevel(self, *other)) return;
    neighbours_.push_back(other);
  });
  if (neighbours_.size() <= kMostNeighbours) return;
  std::ranges::nth_element(neighbours_, neighbours_.begin() + kMostNeighbours, {}, distance);
  neighbours_.resize(kMostNeighbours);
}

// Seen from one walker, the velocities that end in a collision with another within the time it looks ahead
// form a cone with a round tip. The limit is the line along the nearest side of the cone.
void GiveWay::MindOthers(const Walker& self, float seconds) {
  // What happens after it has arrived is no longer its concern.
  const float foresight = std::clamp(self.toGoal / std::max(self.speed, 0.1f), 0.1f, kForesight);
  for (const Walker* other : neighbours_) {
    if (other->isGuest && self.mood.delay > kGoesThroughGuests) continue;
    const glm::vec2 way = other->position - self.position;
    const glm::vec2 closing = self.velocity - other->velocity;
    const float distance = std::max(glm::length(way), 1e-3f);
    const float reach = Reach(self, *other);
    if (reach < kNothing) continue;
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
      // Both keep to the right, unless the other way is clearly shorter.
      const float side = Cross(way, fromTip) > 0.3f * distance * tipDistance ? 1.0f : -1.0f;
      const float leg = std::sqrt(distance * distance - reach * reach);
      normal = (side * leg * glm::vec2(-way.y, way.x) - reach * way) / (distance * distance);
      change = -glm::dot(closing, normal);
    }
    // Whoever gives way does most of what has to be done, and leaves the other most of the room there is.
    const float share = ShareOf(self, *other);
    if (share == 0) continue;
    const float part = change > 0 || !other->isWalking ? share : 1 - share;
    limits_.push_back({normal, glm::dot(self.velocity, normal) + part * change});
  }
}

// True between two walls that face each other.
bool GiveWay::MindWalls(const Walker& self) {
  std::array<Footprint::Gap, 8> near;
  size_t count = 0;
  bool isHemmedIn = false;
  Terrain::VisitBlocks(self.position, [&](const Terrain::Part& part) {
    const Footprint::Gap gap = part.footprint.Get().Measure(self.position);
    const float room = std::max(gap.distance - MeshTile::kLeastClearance, 0.0f);
    if (room < self.speed * kWallForesight) limits_.push_back({gap.normal, -room / kWallForesight});
    if (count == near.size()) return;
    for (const Footprint::Gap& other : std::span(near).first(count)) {
      isHemmedIn |= other.distance + gap.distance < kNarrow && glm::dot(other.normal, gap.normal) < -0.4f;
    }
    near[count++] = gap;
  });
  return isHemmedIn;
}

// Corrected limit by limit, the velocity comes to rest where all of them are kept, or nearly so where that
// can't be.
glm::vec2 GiveWay::NearestToWish(const Walker& self) const {
  constexpr int kRounds = 8;
  glm::vec2 velocity = self.wish;
  if (velocity == glm::vec2(0)) return velocity;  // it has arrived, and others can't keep it from stopping
  for (int round = 0; round < kRounds; ++round) {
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
  return velocity;
}

glm::vec2 GiveWay::Accelerate(const Walker& self, const glm::vec2& velocity, float seconds) {
  const glm::vec2 change = velocity - self.velocity;
  const float needed = glm::length(change);
  const float most = self.acceleration * seconds;
  return needed > most ? self.velocity + change * (most / needed) : velocity;
}

bool GiveWay::IsInCrowd(const Walker& self) const {
  constexpr float kNear = 4;
  constexpr int kMany = 3;
  return std::ranges::count_if(neighbours_, [&](const Walker* other) {
           return glm::distance(other->position, self.position) < kNear;
         }) >= kMany;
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

// Whoever touches all the same is moved apart, but not at once: agents may be switched on inside each other.
void GiveWay::Separate(std::span<Walker> walkers, float seconds) const {
  constexpr float kWidest = 2.5f;
  for (size_t i = 0; i < walkers.size(); ++i) {
    Walker& self = walkers[i];
    if (!self.isWalking) continue;
    places_.Visit(GroundBox{self.position, self.position}.Widened(self.radius + kWidest), [&](int index) {
      Walker& other = walkers[static_cast<size_t>(index)];
      const bool hadItsTurn = other.isWalking && index <= static_cast<int>(i);
      if (hadItsTurn || other.isGuest || !AreOnOneLevel(self, other)) return;
      const glm::vec2 way = other.position - self.position;
      const float distance = glm::length(way);
      const float overlap = Reach(self, other) - distance;
      if (overlap <= 0) return;
      const glm::vec2 apart = distance > 1e-4f ? way / distance : glm::vec2(1, 0);
      const glm::vec2 push = apart * std::min(overlap, kPushSpeed * seconds);
      const float share = ShareOf(self, other);
      self.position -= push * share;
      other.position += push * (1 - share);
    });
  }
}

}  // namespace engine

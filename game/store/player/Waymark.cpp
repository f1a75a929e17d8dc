#include "game/store/player/Waymark.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/walk/Footprint.h"
#include "engine/walk/NextCorner.h"
#include "framework/EventCenter.h"
#include "game/stage/Beckoning.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<Waymark> registeredWaymark;

constexpr float kMostSteps = 7;
constexpr float kLeastSteps = 5.2f;  // any nearer it would run into the arrow at his feet
constexpr size_t kMostCorners = 4;

struct Mark {
  glm::vec3 place;
  glm::vec3 way{0};
};

glm::vec3 OnFloor(glm::vec3 place) {
  place.y = 0;
  return place;
}

// Its corners, as far as it matters.
std::vector<glm::vec3> FindWay(const glm::vec3& from, const glm::vec3& goal) {
  std::vector way{OnFloor(from)};
  for (float length = 0; way.size() <= kMostCorners && length < kMostSteps;) {
    const glm::vec3 next = OnFloor(engine::NextCorner(way.back(), goal));
    const float distance = glm::distance(way.back(), next);
    if (distance < 0.1f) break;
    length += distance;
    way.push_back(next);
  }
  return way;
}

Mark FindOn(const std::vector<glm::vec3>& way, float steps) {
  Mark mark{way.front()};
  for (size_t i = 1; i < way.size() && steps > 0; ++i) {
    const float distance = glm::distance(mark.place, way[i]);
    mark.way = (way[i] - mark.place) / distance;
    mark.place += mark.way * std::min(steps, distance);
    steps -= distance;
  }
  return mark;
}

// Whoever follows the arrow stops where it lies, and a box that opened on him there would be none of his
// asking. On a pad it would say that he is to pay there.
bool IsFree(const Mark& mark) {
  OnWayLaidEvent event{.Place = mark.place};
  framework::EventCenter::PostEvent(event);
  return !event.IsTaken;
}

// The furthest free place. There is none when the way ends near him, or leads back past him.
std::optional<Mark> FindMark(const engine::SceneObject& goal, const glm::vec3& from) {
  constexpr float kBetween = 0.3f;
  const std::vector<glm::vec3> way = FindWay(from, goal.Position());
  for (float steps = kMostSteps; steps >= kLeastSteps; steps -= kBetween) {
    const Mark mark = FindOn(way, steps);
    const bool isAhead = engine::DistanceOnGround(mark.place, from) >= kLeastSteps &&
                         glm::dot(mark.way, mark.place - OnFloor(from)) > 0;
    if (isAhead && IsFree(mark)) return mark;
  }
  return {};
}

}  // namespace

void Waymark::LeadTo(const engine::SceneObject& goal, const glm::vec3& from) {
  const auto mark = CameraPanManager::IsInView(goal) ? std::nullopt : FindMark(goal, from);
  if (!mark) return Hide();
  goal_ = &goal;
  place_ = mark->place;
  Owner().SetParent(nullptr);  // the player would take it along
  // Further than that it might slide over him.
  const bool isNear = engine::DistanceOnGround(Owner().Position(), place_) < kLeastSteps;
  if (!Owner().IsActive() || !isNear) Owner().SetPosition(place_);
  Owner().SetForward(mark->way);
  Owner().SetActive(true);
  Beckoning::StartFlat(Owner());
}

// Behind him, or on a way that he hasn't taken, it would lead him back.
void Waymark::OnUpdate() {
  constexpr float kOnHisWay = 1;
  const MainPlayerController* player = MainPlayerController::Instance();
  const float distance = player ? engine::DistanceOnGround(player->Owner().Position(), place_) : kMostSteps;
  if (distance < kLeastSteps || distance > kMostSteps + kOnHisWay) {
    goal_ ? LeadTo(*goal_, player->Owner().Position()) : Hide();
  }
  Slide();
}

// Faster than anybody runs.
void Waymark::Slide() {
  constexpr float kSpeed = 20;
  const glm::vec3 gap = place_ - Owner().Position();
  const float part = kSpeed * engine::Time::Delta() / std::max(glm::length(gap), 1e-3f);
  Owner().SetPosition(Owner().Position() + gap * std::min(part, 1.0f));
}

void Waymark::Hide() {
  Owner().SetActive(false);
}

}  // namespace game

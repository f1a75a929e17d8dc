#include "game/store/player/Waymark.h"

#include <algorithm>
#include <array>

#include "engine/walk/NextCorner.h"
#include "framework/EventCenter.h"
#include "game/stage/Beckoning.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"

namespace game {
namespace {

const engine::Registered<Waymark> registeredWaymark;

// The best first. Any nearer it would run into the arrow at his feet.
constexpr std::array kStepsAhead = {7.0f, 5.8f, 4.75f};
constexpr int kMostCorners = 4;

glm::vec3 OnGround(glm::vec3 place) {
  place.y = 0;
  return place;
}

struct Mark {
  glm::vec3 place;
  glm::vec3 way{0};
};

Mark FindOnWay(const engine::SceneObject& goal, const glm::vec3& from, float ahead) {
  Mark mark{OnGround(from)};
  for (int corner = 0; corner < kMostCorners && ahead > 0; ++corner) {
    const glm::vec3 next = OnGround(engine::NextCorner(mark.place, goal.Position())) - mark.place;
    const float distance = glm::length(next);
    if (distance < 0.1f) break;
    mark.way = next / distance;
    mark.place += mark.way * std::min(ahead, distance);
    ahead -= distance;
  }
  return mark;
}

// Whoever follows the arrow stops where it lies, and a box that opened on him there would be none of his
// asking.
bool IsFree(const glm::vec3& place) {
  OnWayLaidEvent event{.Place = place};
  framework::EventCenter::PostEvent(event);
  return !event.IsTaken;
}

}  // namespace

void Waymark::LeadTo(const engine::SceneObject& goal, const glm::vec3& from) {
  if (CameraPanManager::IsInView(goal)) return Hide();
  Mark mark = FindOnWay(goal, from, kStepsAhead.front());
  if (mark.way == glm::vec3(0)) return Hide();
  for (const float ahead : kStepsAhead) {
    const Mark nearer = FindOnWay(goal, from, ahead);
    if (!IsFree(nearer.place)) continue;
    mark = nearer;
    break;
  }
  Owner().SetParent(nullptr);  // the player would take it along
  Owner().SetPosition(mark.place);
  Owner().SetForward(mark.way);
  Owner().SetActive(true);
  Beckoning::StartFlat(Owner());
}

void Waymark::Hide() {
  Owner().SetActive(false);
}

}  // namespace game

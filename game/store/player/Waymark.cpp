#include "game/store/player/Waymark.h"

#include "engine/walk/NextCorner.h"
#include "game/stage/Beckoning.h"
#include "game/store/building/CameraPanManager.h"

namespace game {
namespace {

const engine::Registered<Waymark> registeredWaymark;

constexpr float kAhead = 7;
constexpr int kMostCorners = 4;

glm::vec3 OnGround(glm::vec3 place) {
  place.y = 0;
  return place;
}

}  // namespace

void Waymark::LeadTo(const engine::SceneObject& goal, const glm::vec3& from) {
  if (CameraPanManager::IsInView(goal)) return Hide();
  glm::vec3 place = OnGround(from);
  glm::vec3 way{0};
  float left = kAhead;
  for (int corner = 0; corner < kMostCorners && left > 0; ++corner) {
    const glm::vec3 next = OnGround(engine::NextCorner(place, goal.Position())) - place;
    const float distance = glm::length(next);
    if (distance < 0.1f) break;
    way = next / distance;
    place += way * std::min(left, distance);
    left -= distance;
  }
  if (way == glm::vec3(0)) return Hide();
  Owner().SetParent(nullptr);  // the player would take it along
  Owner().SetPosition(place);
  Owner().SetForward(way);
  Owner().SetActive(true);
  Beckoning::StartFlat(Owner());
}

void Waymark::Hide() {
  Owner().SetActive(false);
}

}  // namespace game

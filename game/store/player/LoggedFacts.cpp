#include "game/services/LoggedEvent.h"
#include "game/stage/MainCamera.h"
#include "game/store/player/MainPlayerController.h"

// What events tell of a picture that went wrong.

namespace game {
namespace {

const MainPlayerController* Player() {
  return MainPlayerController::Instance();
}

std::string PositionOf(const engine::Component* component) {
  if (!component) return "N/A";
  const glm::vec3 position = component->Owner().Position();
  return engine::Format("({0:F2}, {1:F2}, {2:F2})", position.x, position.y, position.z);
}

const LoggedFact userPosition{"user_position", [] { return PositionOf(Player()); }};
const LoggedFact cameraPosition{"cam_position", [] { return PositionOf(MainCamera::Instance()); }};
const LoggedFact hasRig{"has_camrig_cam",
                        [] { return Player() ? engine::ToText(!!Player()->followCamera) : "N/A"; }};
const LoggedFact distance{"camrig_cam_distance",
                          [] { return Player() ? engine::ToText(Player()->ReturnCameraDistance()) : "N/A"; }};

}  // namespace
}  // namespace game

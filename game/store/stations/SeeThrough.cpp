#include "game/store/stations/SeeThrough.h"

#include <algorithm>
#include <cmath>

#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/scene/Time.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<SeeThrough> registeredSeeThrough;

constexpr glm::vec3 kHead{0, 2, 0};
constexpr float kThin = 0.35f;
constexpr float kPerSecond = 4;

}  // namespace

void SeeThrough::OnSeen() {
  auto* model = Find<engine::Model>();
  const MainPlayerController* player = MainPlayerController::Instance();
  const bool isThin = player && Hides(player->Owner().Position() + kHead);
  const double now = engine::Time::Now();
  const float step = static_cast<float>(now - std::exchange(lastLook_, now)) * kPerSecond;
  model->Alpha = std::clamp(isThin ? kThin : 1, model->Alpha - step, model->Alpha + step);
}

bool SeeThrough::Hides(const glm::vec3& place) {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return false;
  if (place_ != Owner().Matrix()) {
    place_ = Owner().Matrix();
    toOwn_ = glm::inverse(place_);
  }
  const glm::vec3 from = toOwn_ * glm::vec4(place, 1);
  const glm::vec3 toCamera = toOwn_ * glm::vec4(-camera->Owner().Forward(), 0);
  const float distance = (Pane - from.z) / toCamera.z;
  const glm::vec3 seenAt = from + toCamera * distance;
  const float height = seenAt.y - Foot;
  return distance > 0 && std::abs(seenAt.x) < Width / 2 && height > 0 && height < Height;
}

}  // namespace game

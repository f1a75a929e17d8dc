#include "game/store/player/SeenThroughSigns.h"

#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/ui/Clearing.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<SeenThroughSigns> registeredSeenThroughSigns;

constexpr float kSpeed = 9;  // parts of the way a second

}  // namespace

void SeenThroughSigns::OnCreated() {
  if (const auto* clearing = Find<engine::Clearing>()) signsWhileRunning_ = clearing->Leaves;
}

void SeenThroughSigns::OnSeen() {
  auto* clearing = Find<engine::Clearing>();
  const MainPlayerController* player = MainPlayerController::Instance();
  if (!clearing || !player) return;
  const double seconds = engine::Time::Now() - std::exchange(lastLook_, engine::Time::Now());
  const float wanted = player->IsMoving() ? signsWhileRunning_ : 1;
  clearing->Leaves += (wanted - clearing->Leaves) * (1 - std::exp(-kSpeed * static_cast<float>(seconds)));
}

}  // namespace game

#include "game/store/player/PlayerStay.h"

#include "game/store/player/MainPlayerController.h"

namespace game {

engine::FrameTask PlayerStay(glm::vec3 place, float distance) {
  const auto isThere = [&] {
    const auto* player = MainPlayerController::Instance();
    return player && !player->isAIEnable && glm::distance(player->Owner().Position(), place) < distance;
  };
  while (isThere()) co_await engine::NextFrame();
}

}  // namespace game

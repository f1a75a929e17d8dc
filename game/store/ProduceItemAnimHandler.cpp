/*
 * Plays no animation: the length is 0 and the callback is not called.
 */
#include "game/store/ProduceItemAnimHandler.h"

namespace game {

void ProduceItemAnimHandler::PlayCreateProduceItemAnim(engine::Callback<>) {}
float ProduceItemAnimHandler::GetAnimationLength() const {
  return {};
}
void ProduceItemAnimHandler::HandleCreateProduceItem() {}

}  // namespace game

#include "game/spin/DailySpinPopUp.h"

namespace game {

void DailySpinPopUp::PrepareSpinSeedsAndRewardValue() {}

}  // namespace game

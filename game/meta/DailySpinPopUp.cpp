#include "game/meta/DailySpinPopUp.h"

namespace game {

void DailySpinPopUp::PrepareSpinSeedsAndRewardValue() {}

}  // namespace game

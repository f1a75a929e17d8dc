#include "game/spin/DailySpinConfigTable.h"

#include "game/spin/DailySpinPopUp.h"

namespace game {

void DailySpinConfigTable::OnFlightUpdate() {
  Parse();
  DailySpinPopUp::PrepareSpinSeedsAndRewardValue();
}

}  // namespace game

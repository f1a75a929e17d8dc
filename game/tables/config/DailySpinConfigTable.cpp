/*
 * Parses an updated table first, and only then lets the daily spin pop-up prepare its seeds and
 * reward value.
 */
#include "game/tables/config/DailySpinConfigTable.h"

#include "game/meta/DailySpinPopUp.h"

namespace game {

void DailySpinConfigTable::OnFlightUpdate() {
  Parse();
  DailySpinPopUp::PrepareSpinSeedsAndRewardValue();
}

}  // namespace game

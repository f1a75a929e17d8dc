#include "game/spin/DailySpinConfigTable.h"

#include "game/spin/DailySpin.h"

namespace game {

void DailySpinConfigTable::OnFlightUpdate() {
  Parse();
  DailySpin::Instance().Prepare();
}

}  // namespace game

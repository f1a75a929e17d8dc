/*
 * Shows a time as whole minutes and seconds.
 */
#include "game/ui/CountdownTimerUI.h"

#include "game/shell/LocalizationHelperBase.h"

namespace game {
namespace {

const engine::Registered<CountdownTimerUI> registered;

}  // namespace

void CountdownTimerUI::UpdateCountDownText(float curTimeSecs, float /*waitTimeSecs*/) {
  // The cast drops the fraction: 125.9 becomes 125 and is shown as 2 and 5.
  const int seconds = static_cast<int>(curTimeSecs);
  if (_timerText) {
    _timerText->Text = LocalizationHelperBase::FormatText("XMinYSec", seconds / 60, seconds % 60);
  }
}

}  // namespace game

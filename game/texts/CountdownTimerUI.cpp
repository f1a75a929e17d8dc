#include "game/texts/CountdownTimerUI.h"

#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

const engine::Registered<CountdownTimerUI> registeredCountdownTimerUI;

}  // namespace

void CountdownTimerUI::UpdateCountDownText(float curTimeSecs, float /*waitTimeSecs*/) {
  const int seconds = static_cast<int>(curTimeSecs);
  if (_timerText) {
    _timerText->Text = LocalizationHelperBase::FormatText("XMinYSec", seconds / 60, seconds % 60);
  }
}

}  // namespace game

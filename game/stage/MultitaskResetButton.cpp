#include "game/stage/MultitaskResetButton.h"

namespace game {
namespace {

const engine::Registered<MultitaskResetButton> registeredMultitaskResetButton;

}  // namespace

void MultitaskResetButton::OnPause(bool isPaused) {
  if (!Owner().IsActive()) return;
  if (isPaused) isEnabledBeforeMutiTask = button->IsEnabled();
  if (isEnabledBeforeMutiTask) button->SetEnabled(!isPaused);
}

}  // namespace game

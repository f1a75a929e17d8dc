/*
 * Disables its button during a pause and enables it afterwards only if it was enabled before.
 */
#include "game/ui/MultitaskResetButton.h"

namespace game {
namespace {

const engine::Registered<MultitaskResetButton> registered;

}  // namespace

void MultitaskResetButton::OnPause(bool isPaused) {
  if (!Owner().IsActive()) return;
  if (isPaused) isEnabledBeforeMutiTask = button->IsEnabled();
  if (isEnabledBeforeMutiTask) button->SetEnabled(!isPaused);
}

}  // namespace game

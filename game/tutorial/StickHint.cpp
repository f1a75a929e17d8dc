/*
 * Shows the picture while the player is at the step PickUpMoney and lets go of the stick, and
 * removes the whole object once he holds it or is at another step.
 */
#include "game/tutorial/StickHint.h"

#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/LoadingScreen.h"

namespace game {
namespace {

const engine::Registered<StickHint> registeredStickHint;

}  // namespace

void StickHint::OnUpdate() {
  // Nothing is decided behind the loading screen, so a touch there doesn't cost him the hint.
  if (LoadingScreen::IsShown()) return;
  const bool isNew = PlayerPrefsProperties::CurrentTutorialGuide() == TutorialGuideStep::PickUpMoney;
  if (!isNew || GameJoystick::IsHeld()) return Owner().Destroy();
  picture->SetActive(!GameJoystick::LockMovementCondition());
}

}  // namespace game

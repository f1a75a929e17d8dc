/*
 * Shows a hint until the stick is first moved or the tutorial step has passed, then destroys its
 * own object.
 */
#include "game/ui/StickHint.h"

#include "game/shell/LoadingScreen.h"
#include "game/store/GameJoystick.h"
#include "game/tables/save/PlayerPrefsProperties.h"

namespace game {
namespace {

const engine::Registered<StickHint> registered;

}  // namespace

void StickHint::OnUpdate() {
  const LoadingScreen* loading = LoadingScreen::Instance();
  if (loading && loading->Owner().IsActive()) return;
  const bool isNew = PlayerPrefsProperties::CurrentTutorialGuide() == TutorialGuideStep::PickUpMoney;
  if (!isNew || GameJoystick::Value() != glm::vec2(0)) return Owner().Destroy();
  // While movement is locked the picture is only hidden, so it can return.
  picture->SetActive(!GameJoystick::LockMovementCondition());
}

}  // namespace game

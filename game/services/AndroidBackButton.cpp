/*
 * Signs up for the back key while enabled, and answers it by clicking the button on the same
 * object or by calling the callback.
 */
#include "game/services/AndroidBackButton.h"

#include "engine/ui/Button.h"
#include "framework/BvDebug.h"
#include "game/services/AndroidBackButtonHelper.h"

namespace game {
namespace {

const engine::Registered<AndroidBackButton> registeredAndroidBackButton;

}  // namespace

void AndroidBackButton::OnBack() {
  // OnBack is called from the helper's frame task, whose loop an escaping exception would end.
  try {
    if (isAutoCallButtonClickEvent) {
      engine::Button* button = Find<engine::Button>();
      // A button that can't be pressed still uses up the key: the callback isn't tried instead.
      if (button && button->CanBePressed()) button->Click();
    } else if (backButtonCallback) {
      backButtonCallback();
    }
  } catch (const std::exception& failure) {
    framework::BvDebug::LogError("AndroidBackButton: Error=" + std::string(failure.what()));
  }
}

void AndroidBackButton::OnEnabled() {
  AndroidBackButtonHelper::Instance().Add(*this);
}

void AndroidBackButton::OnDisabled() {
  AndroidBackButtonHelper::Instance().Remove(*this);
}

}  // namespace game

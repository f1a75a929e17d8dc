#include "game/popups/BaseFunctionPopup.h"

#include "engine/base/Clock.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/services/Localytics.h"

namespace game {
namespace {

const engine::Registered<BaseFunctionPopup> registeredBaseFunctionPopup;

}  // namespace

void BaseFunctionPopup::OnEnabled() {
  BasePopup::OnEnabled();
  const float loadingTime = static_cast<float>(engine::Clock::RealSeconds()) - ClickOpenTime();
  Localytics::Log_InteractWithPopUp("show", LogName(), "show", LogSource(), loadingTime, 0, "none");
  StampStartTime();
}

void BaseFunctionPopup::OnClickCloseButton() {
  if (isClosing) return;
  const float shownTime = static_cast<float>(engine::Clock::RealSeconds()) - startTime();
  Localytics::Log_InteractWithPopUp("close", LogName(), LogCloseChoice(), LogSource(), 0, shownTime, "none");
  isClosing = true;
  CheckIfCloseLastPopup();
  framework::EventCenter::PostEvent<OnClosePopupEvent>();
  HideAndReturn();
}

std::string BaseFunctionPopup::LogName() const {
  return engine::EnumText(popUpType) + "_popup";
}

}  // namespace game

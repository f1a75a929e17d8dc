/*
 * Tells the player that there is no network and closes the popup when he answers.
 */
#include "game/rankings/OfflineAlert.h"

#include "engine/net/Reachability.h"
#include "framework/AlertViewHelper.h"
#include "game/popups/BasePopup.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {

bool OfflineAlert::ShowIfOffline(BasePopup& popup) {
  using Texts = LocalizationHelperBase;
  if (engine::IsOnline()) return false;
  framework::AlertViewHelper::Instance().ShowAlertView(Texts::GetText("AppName"),
                                                       Texts::GetText("NetworkDisconnected"),
                                                       Texts::GetText("Ok"), [self = engine::Ref(&popup)] {
                                                         // The popup can be gone before the alert is
                                                         // answered, so the reference is checked first.
                                                         if (self) self->OnClickCloseButton();
                                                       });
  // Returns while the alert is still up, so the caller has to leave out its download.
  return true;
}

}  // namespace game

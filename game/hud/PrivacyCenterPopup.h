#pragma once

#include "engine/ui/Label.h"
#include "game/popups/BasePopup.h"

namespace game {

struct OnClickUrlEvent;

// What happens with the player's data, and what he can do about it.
class PrivacyCenterPopup : public BasePopup {
 public:
  engine::Ref<engine::SceneObject> cmpBtnObj;
  engine::Ref<engine::Label> bodyText;

  static auto Fields() {
    return BasePopup::Fields() +
           engine::Fields<&PrivacyCenterPopup::cmpBtnObj, &PrivacyCenterPopup::bodyText>();
  }
  static engine::HandlerList Handlers() {
    return BasePopup::Handlers() + engine::Handlers<&PrivacyCenterPopup::OnClickDeleteGameAccountButton,
                                                    &PrivacyCenterPopup::OnClickResetGoogleCMPButton>();
  }

  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) override;
  void OnClickDeleteGameAccountButton();
  void OnClickResetGoogleCMPButton();
  void OnClickCloseButton() override;

  void OnStart() override;

 protected:
  void SetPopupType() override;

 private:
  void InitUI();
  void CheckIfSendQRTLog(OnClickUrlEvent& event);
};

}  // namespace game

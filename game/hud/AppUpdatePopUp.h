#pragma once

#include "game/popups/BasePopup.h"

namespace game {

// There is a newer build of the game. The player may put it off, unless he can't play on without it.
class AppUpdatePopUp : public BasePopup {
 public:
  engine::Ref<engine::SceneObject> closeBtn;

  static auto Fields() { return BasePopup::Fields() + engine::Fields<&AppUpdatePopUp::closeBtn>(); }
  static engine::HandlerList Handlers() {
    return BasePopup::Handlers() +
           engine::Handlers<&AppUpdatePopUp::OnClickRejectButton, &AppUpdatePopUp::OnClickAcceptButton>();
  }

  using BasePopup::ShowPopUp;
  void ShowPopUp(bool isForced, engine::Callback<> onClose);
  void OnClickCloseButton() override;
  void OnClickRejectButton();
  void OnClickAcceptButton();

 protected:
  void SetPopupType() override;

 private:
  bool isForceUpdate = false;
  bool isClosing = false;
};

}  // namespace game

#pragma once

#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/popups/BasePopup.h"

namespace game {

// Lets the player choose the name that others read in the rankings.
class ChangeNamePopup : public BasePopup {
 public:
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::Label> hintText;

  static auto Fields() {
    return BasePopup::Fields() + engine::Fields<&ChangeNamePopup::inputField, &ChangeNamePopup::hintText>();
  }
  static engine::HandlerList Handlers() {
    return BasePopup::Handlers() + engine::Handlers<&ChangeNamePopup::OnCLickConfirmButton>();
  }

  // In capitals where it is a letter.
  static std::string CheckFirstCharacter(const std::string& word);

  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) override;
  void OnCLickConfirmButton();
  void OnClickCloseButton() override;

  void OnEnabled() override;

 protected:
  void SetPopupType() override;

 private:
  // False when it closes already.
  bool BeginToClose(const std::string& choice);

  bool isClosing = false;
};

}  // namespace game

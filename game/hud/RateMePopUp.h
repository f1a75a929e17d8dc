/*
 * Declares a popup with two steps, a question and a thank-you, that share one set of labels and
 * buttons. The private state tells which step is shown, since when, whether the player was sent to
 * the store and whether the popup is already closing.
 */
#pragma once

#include "engine/ui/Label.h"
#include "game/popups/BasePopup.h"

namespace game {

// Asks the player to rate the game in the store, and thanks him when he comes back from there.
class RateMePopUp : public BasePopup {
 public:
  enum class StepEnum { RateMe = 1, ThankYou = 2 };

  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> messageText;
  engine::Ref<engine::Label> acceptButtonText;
  engine::Ref<engine::Label> rejectButtonText;
  engine::Ref<engine::SceneObject> rejectButtonObj;

  static engine::FieldList<RateMePopUp> Fields();
  static engine::HandlerList Handlers() {
    return BasePopup::Handlers() +
           engine::Handlers<&RateMePopUp::OnClickAcceptButton, &RateMePopUp::OnClickRejectButton>();
  }

  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) override;
  void OnClickAcceptButton();
  void OnClickRejectButton();
  // Closing by the corner counts as a refusal and is logged as one.
  void OnClickCloseButton() override { OnClickRejectButton(); }

  void OnPause(bool isPaused) override;
  void OnDisabled() override;

 protected:
  void SetPopupType() override;

 private:
  void ShowUI(StepEnum step);
  void GoToStore();
  void Log(const std::string& state, const std::string& choice) const;
  void Close();

  StepEnum stepEnum = StepEnum::RateMe;
  // In real seconds, set anew with each step.
  float openTime = 0;
  // Set when the store page is opened, and cleared by the first resume after it.
  bool isInStore = false;
  // Set by Close, so that further clicks to close are ignored.
  bool isClosing = false;
};

}  // namespace game

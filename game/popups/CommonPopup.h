/*
 * Declares the popup for single messages, which is fetched first and then filled and shown through
 * Open.
 */
#pragma once

#include "engine/ui/Label.h"
#include "game/popups/BasePopup.h"
#include "game/terms/MessageType.h"

namespace game {

// Says something to the player, or warns him.
class CommonPopup : public BasePopup {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> warningText;
  engine::Ref<engine::Label> messageText;
  engine::Ref<engine::SceneObject> warningObj;

  static engine::FieldList<CommonPopup> Fields();

  // Also shows the popup, so the caller doesn't call ShowPopUp itself.
  void Open(const std::string& message, MessageType type, engine::Callback<> onClose);
  void OnClickCloseButton() override;

 protected:
  void SetPopupType() override;

 private:
  void LogClose() const;

  MessageType messageType{};
  // Set by the first request to close and not reset, so a popup closes once.
  bool isclosing = false;
};

}  // namespace game

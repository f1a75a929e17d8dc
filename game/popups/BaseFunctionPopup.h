#pragma once

#include "game/popups/BasePopup.h"

namespace game {

// A popup that needs nothing of its own to open, close and be logged. Its template says which one it is.
class BaseFunctionPopup : public BasePopup {
 public:
  PopUpType type = PopUpType::Invalid;

  static auto Fields() { return BasePopup::Fields() + engine::Fields<&BaseFunctionPopup::type>(); }

  void OnClickCloseButton() override;
  void OnEnabled() override;

 protected:
  void SetPopupType() override { popUpType = type; }
  virtual std::string LogName() const;
  virtual std::string LogSource() const { return "mainmenu"; }
  virtual std::string LogCloseChoice() const { return "close"; }

 private:
  bool isClosing = false;
};

}  // namespace game

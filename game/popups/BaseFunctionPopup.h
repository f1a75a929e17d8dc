#pragma once

#include "game/popups/BasePopup.h"

namespace game {

// A popup that needs nothing of its own to open, close and be logged. Its template says which one it is.
class BaseFunctionPopup : public BasePopup {
 public:
  PopUpType type = kNoPopUp;

  static engine::FieldList<BaseFunctionPopup> Fields();

  void OnClickCloseButton() override;
  void OnEnabled() override;

 protected:
  void SetPopupType() override { popUpType = type; }
  virtual std::string LogName() const;
  virtual std::string LogSource() const;
  virtual std::string LogCloseChoice() const { return "close"; }
  // What is heard when it begins to close: one sound, also where something is claimed by that.
  virtual void TellClosing() const;
  // Makes room for another popup that takes its place for a while.
  void SetVisible(bool isVisible) const;
  // Tells the analytics what the player has chosen here.
  void LogChoice(const std::string& choice, const std::string& value = "none",
                 const char* state = "confirm") const;

 private:
  bool isClosing = false;
};

}  // namespace game

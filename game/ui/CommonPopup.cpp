/*
 * Fills one popup with a message, as a warning or as plain words by its type, and then shows it.
 */
#include "game/ui/CommonPopup.h"

#include "game/shell/LocalizationHelperBase.h"

namespace game {
namespace {

const engine::Registered<CommonPopup> registered;

bool IsWarning(MessageType type) {
  return type == MessageType::NoEnoughMoney || type == MessageType::PurchaseFailed ||
         type == MessageType::RestoreFailed;
}

}  // namespace

void CommonPopup::Open(const std::string& message, MessageType type, engine::Callback<> onClose) {
  const bool isWarning = IsWarning(type);
  titleText->Text = LocalizationHelperBase::GetText(isWarning ? "WARNING" : "AppName");
  (isWarning ? warningText : messageText)->Text = message;
  // Both are set each time, so a text from an earlier opening of the other kind stays hidden.
  warningObj->SetActive(isWarning);
  messageText->Owner().SetActive(!isWarning);
  ShowPopUp({}, std::move(onClose));
}

}  // namespace game

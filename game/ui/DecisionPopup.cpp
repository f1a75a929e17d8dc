/*
 * Sets the message before the popup is shown, and hands the close callback on.
 */
#include "game/ui/DecisionPopup.h"

namespace game {
namespace {

const engine::Registered<DecisionPopup> registered;

}  // namespace

void DecisionPopup::Open(const std::string& message, DecisionType, engine::Callback<> onClose) {
  messageText->Text = message;
  ShowPopUp({}, std::move(onClose));
}

}  // namespace game

/*
 * Puts one yes-or-no question to the player and sees that it is answered once. Open fills in the
 * text and the kind of question; the two buttons and the X then pass through Decide, and the first
 * to come wins. Only a question about the cross-promotion page is logged, and only its
 * confirmation leads on to CrossPromoManager.
 */
#include "game/popups/DecisionPopup.h"

#include "framework/EventCenter.h"
#include "game/popups/CrossPromoManager.h"
#include "game/popups/PopupEvents.h"
#include "game/services/Localytics.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<DecisionPopup> registeredDecisionPopup;

}  // namespace

void DecisionPopup::SetPopupType() {
  popUpType = PopUpType::Decision;
}

void DecisionPopup::Log(const std::string& state, const std::string& choice) const {
  if (decisionType != DecisionType::GoCrossPromoStore) return;
  const float loadingTime = SecondsSinceClick();
  Localytics::Log_InteractWithPopUp(state, "go_crossPromo_storepage", choice, "mainmenu", loadingTime, 0,
                                    "none");
}

void DecisionPopup::Open(const std::string& message, DecisionType type, engine::Callback<> onClose) {
  decisionType = type;
  Log("show", "show");
  StampStartTime();
  messageText->Text = message;
  ShowPopUp({}, std::move(onClose));
}

// Marks the decision before anything else happens, so a second tap, or the X after a button, gets
// false and neither logs nor closes again.
bool DecisionPopup::Decide(const std::string& choice) {
  if (std::exchange(isDecided_, true)) return false;
  Log("decision", choice);
  CheckIfCloseLastPopup();
  return true;
}

void DecisionPopup::OnMainButtonClicked() {
  if (!Decide("confirm")) return;
  EventCenter::PostEvent<OnUIInteractEvent>();
  CrossPromoManager* promoted = CrossPromoManager::Instance();
  if (decisionType == DecisionType::GoCrossPromoStore && promoted) promoted->GoStorepage();
  ReturnPopupToPool();
}

void DecisionPopup::OnSubButtonClicked() {
  // The type is tested first, so a press that is ignored doesn't use up the one decision.
  if (decisionType != DecisionType::GoCrossPromoStore || !Decide("reject")) return;
  EventCenter::PostEvent<OnClosePopupEvent>();
  ReturnPopupToPool();
}

void DecisionPopup::OnClickCloseButton() {
  if (!Decide("close")) return;
  EventCenter::PostEvent<OnClosePopupEvent>();
  HideAndReturn();
}

}  // namespace game

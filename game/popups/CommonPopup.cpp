/*
 * Shows a message as plain text or as a warning, and logs both its opening and its closing. Open
 * remembers the message type, fills the labels and then shows the popup. OnClickCloseButton uses
 * the remembered type for the log and for the event that tells which message was closed, before
 * the popup hides.
 */
#include "game/popups/CommonPopup.h"

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/services/Localytics.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CommonPopup> registeredCommonPopup;

struct Message {
  const char* logName;  // none for what isn't logged
  bool isWarning = false;
};

// The type decides both the log name and the look. A type without a case gets no log name, so
// neither its opening nor its closing is logged, and it appears as plain text.
Message MessageOf(MessageType type) {
  switch (type) {
    case MessageType::NoEnoughMoney: return {.logName = "no_money", .isWarning = true};
    case MessageType::BuyStarterPackSuccess: return {.logName = "iap_starter_pack_success"};
    case MessageType::BuyResourcePackSuccess: return {.logName = "iap_resource_pack_success"};
    case MessageType::BuyGemSuccess: return {.logName = "iap_gem_success"};
    case MessageType::BuyRvTicketSuccess: return {.logName = "iap_skip_its_success"};
    case MessageType::BuyLiveEventEmployeeHatSuccess:
      return {.logName = "iap_live_event_employee_hat_success"};
    case MessageType::PurchaseFailed: return {.logName = "purchase_failed", .isWarning = true};
    case MessageType::RestoreFailed: return {.logName = "restore_failed", .isWarning = true};
    case MessageType::RvToggleInformation: return {.logName = "rv_toggle_information"};
    case MessageType::RestoreSucceed: return {.logName = "restore_succeed"};
    case MessageType::EmailAppRequired: return {.logName = "email_app_required"};
    case MessageType::BuyNoAdsSuccess: return {.logName = "iap_noAds_success"};
    case MessageType::BuyEnergySuccess: return {.logName = "iap_energy_success"};
    default: return {.logName = nullptr};
  }
}

}  // namespace

void CommonPopup::SetPopupType() {
  popUpType = PopUpType::Common;
}

engine::FieldList<CommonPopup> CommonPopup::Fields() {
  return BasePopup::Fields() + engine::Fields<&CommonPopup::titleText, &CommonPopup::warningText,
                                              &CommonPopup::messageText, &CommonPopup::warningObj>();
}

void CommonPopup::Open(const std::string& message, MessageType type, engine::Callback<> onClose) {
  // Kept for closing, when LogClose and the close event need it.
  messageType = type;
  const auto [logName, isWarning] = MessageOf(type);
  if (logName) {
    // Uses the time since the click, so 0 stands in for the time shown, which hasn't begun.
    Localytics::Log_InteractWithPopUp("show", logName, "show", "mainmenu", SecondsSinceClick(), 0, "none");
  }
  Wording::Put(*titleText, isWarning ? "WARNING" : "AppName");
  (isWarning ? warningText : messageText)->Text = message;
  // A warning shows warningObj and hides the plain label; other messages do the reverse. The text
  // above goes to the label that matches.
  warningObj->SetActive(isWarning);
  messageText->Owner().SetActive(!isWarning);
  // LogClose measures the time shown from here.
  StampStartTime();
  ShowPopUp({}, std::move(onClose));
}

void CommonPopup::OnClickCloseButton() {
  // The exchange sets the flag and returns its old value, so a second request during the animation
  // stops before it can log or post again.
  if (std::exchange(isclosing, true)) return;
  EventCenter::PostEvent<OnClosePopupEvent>();
  LogClose();
  EventCenter::PostEvent(OnCloseCommonPopupEventEvent{.MessageType = messageType});
  // Has to come before hiding, so that the background fades together with the last popup.
  CheckIfCloseLastPopup();
  HideAndReturn();
}

// Whoever reads the logs knows some messages by their odd forms.
void CommonPopup::LogClose() const {
  const char* logName = MessageOf(messageType).logName;
  if (!logName) return;
  const float shown = SecondsShown();
  // These two log the time shown in the place of the loading time. After 5 seconds, PurchaseFailed
  // logs 5 and 0, while BuyGemSuccess logs 0 and 5.
  const bool isTimeFirst =
      messageType == MessageType::PurchaseFailed || messageType == MessageType::EmailAppRequired;
  // Closing the no-ads message is logged as the choice "show"; changing it would break the match
  // with entries already logged.
  const char* choice = messageType == MessageType::BuyNoAdsSuccess ? "show" : "close";
  Localytics::Log_InteractWithPopUp("confirm", logName, choice, "mainmenu", isTimeFirst ? shown : 0,
                                    isTimeFirst ? 0 : shown, "none");
}

}  // namespace game

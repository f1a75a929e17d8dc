/*
 * Gives popups their usual opening, closing and logging. OnEnabled logs how long the popup took to
 * come up and starts the clock that LogChoice later reads. OnClickCloseButton logs the choice,
 * leaves the front popups, tells listeners and then hides. Names and sources for the log come from
 * a table, with defaults for types that aren't in it.
 */
#include "game/popups/BaseFunctionPopup.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/popups/PopupAnimationController.h"
#include "game/popups/PopupEvents.h"
#include "game/services/Localytics.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

const engine::Registered<BaseFunctionPopup> registeredBaseFunctionPopup;

// What the analytics call popups that don't go by the name of their type, and from where they are opened.
struct LoggedPopup {
  PopUpType type;
  const char* name;
  const char* source = "mainmenu";
  const char* nameWhenShown = nullptr;  // if that is another one
};
// A row without a source counts as opened from the main menu. DailySpin shows the use of the last
// column: it is logged as bonus_offer when shown, but its choices go under rolling_offer_popup.
constexpr LoggedPopup kLogged[] = {
    {PopUpType::BattlePass, "BattlePassTutorial_popup"},
    {PopUpType::BattlepassGachaResult, "gacha_result", "battlepass"},
    {PopUpType::ComebackReward, "comeback_reward"},
    {PopUpType::Customization, "customize_popup"},
    {PopUpType::Customize, "customize_popup"},
    {PopUpType::DailySpin, "rolling_offer_popup", "mainmenu", "bonus_offer"},
    {PopUpType::GachaResultScreen, "gacha_result", "iap_store"},
    {PopUpType::IapStore, "iap_store"},
    {PopUpType::IdleIncome, "idle_income_popup"},
    {PopUpType::NanoTokenShop, "nano_token_shop", "iap_store"},
    {PopUpType::NanoTokenShopPurchaseConfirm, "nano_token_purchase_confirm", "nano_token_shop"},
    {PopUpType::NoAds, "no_ads_popup"},
    {PopUpType::PetBoxDropRate, "pet_box", "iap_store"},
    {PopUpType::Prestige, "prestige_popup"},
    {PopUpType::Remodel, "remodel_popup"},
    {PopUpType::RollingOffer, "rolling_offer_popup", "mainmenu", "bonus_offer"},
    {PopUpType::VideoBoxDropRate, "video_box_drop_rate", "iap_store"},
    {PopUpType::WardrobeBoxDropRate, "wardrobe_box_drop_rate", "iap_store"},
};

// Null for a type without a row, which the callers take as a sign to use the defaults.
const LoggedPopup* FindLogged(PopUpType type) {
  const auto* found = std::ranges::find(kLogged, type, &LoggedPopup::type);
  return found == std::end(kLogged) ? nullptr : found;
}

}  // namespace

engine::FieldList<BaseFunctionPopup> BaseFunctionPopup::Fields() {
  return BasePopup::Fields() + engine::Fields<&BaseFunctionPopup::type>();
}

void BaseFunctionPopup::OnEnabled() {
  BasePopup::OnEnabled();
  const LoggedPopup* known = FindLogged(popUpType);
  const std::string name = known && known->nameWhenShown ? known->nameWhenShown : LogName();
  // Measured from the click that asked for the popup, before the start time is stamped below. That
  // stamp is shared by the popups, so SecondsShown counts from whichever was stamped last.
  const float loadingTime = SecondsSinceClick();
  Localytics::Log_InteractWithPopUp("show", name, "show", LogSource(), loadingTime, 0, "none");
  StampStartTime();
}

void BaseFunctionPopup::OnClickCloseButton() {
  // The close button, a tap beside the popup and the back button can all ask while the hide
  // animation runs. Without this the choice would be logged again and the hiding started twice.
  if (isClosing) return;
  LogChoice(LogCloseChoice(), "none", "close");
  isClosing = true;
  // Done before the animation, so that the background can fade along with it. OnDisabled then no
  // longer finds the popup in front and doesn't repeat the step.
  CheckIfCloseLastPopup();
  TellClosing();
  HideAndReturn();
}

void BaseFunctionPopup::TellClosing() const {
  framework::EventCenter::PostEvent<OnClosePopupEvent>();
}

void BaseFunctionPopup::SetVisible(bool isVisible) const {
  // Alpha alone would leave an unseen popup taking taps, so both change together. Unlike
  // HideAndReturn, this needs an animationController to be set.
  animationController->canvasGroup->Alpha = isVisible ? 1 : 0;
  animationController->canvasGroup->Interactable = isVisible;
}

void BaseFunctionPopup::LogChoice(const std::string& choice, const std::string& value,
                                  const char* state) const {
  const float shownTime = SecondsShown();
  // The loading time is 0 here and the time shown is filled in, the other way round from the entry
  // made on opening.
  Localytics::Log_InteractWithPopUp(state, LogName(), choice, LogSource(), 0, shownTime, value);
}

std::string BaseFunctionPopup::LogName() const {
  const LoggedPopup* known = FindLogged(popUpType);
  return known ? known->name : engine::EnumText(popUpType) + "_popup";
}

std::string BaseFunctionPopup::LogSource() const {
  const LoggedPopup* known = FindLogged(popUpType);
  return known ? known->source : "mainmenu";
}

}  // namespace game

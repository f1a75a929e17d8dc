/*
 * Runs the rating popup through its two steps and offers it when the player arrives. Accepting the
 * question opens the store page and sets a flag; when the game resumes with that flag set, the
 * same popup turns into a thank-you, and its button then closes it. Both steps share the labels,
 * and stepEnum decides which texts and which log name apply. The offer at the end limits how often
 * the question comes, by a count and a time in the saved preferences.
 */
#include "game/hud/RateMePopUp.h"

#include "engine/base/Clock.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/services/RateMeHelper.h"
#include "game/services/RateMeProperties.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "platform/Browser.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<RateMePopUp> registeredRateMePopUp;

// The first three are keys that Wording::Put takes, while logName goes into the log as it stands.
struct Texts {
  const char* title;
  const char* message;
  const char* accept;
  const char* logName;
};
constexpr Texts kQuestion{"LovePBF", "ReviewRequest", "PascalCaseYes", "rate_me_popup"};
constexpr Texts kThanks{"ThankYouTitle", "ThankYouContent", "ThankYouButton", "thank_you_popup"};

const Texts& TextsOf(RateMePopUp::StepEnum step) {
  return step == RateMePopUp::StepEnum::RateMe ? kQuestion : kThanks;
}

float Now() {
  return static_cast<float>(engine::Clock::RealSeconds());
}

}  // namespace

void RateMePopUp::SetPopupType() {
  popUpType = PopUpType::RateMe;
}

engine::FieldList<RateMePopUp> RateMePopUp::Fields() {
  return BasePopup::Fields() +
         engine::Fields<&RateMePopUp::titleText, &RateMePopUp::messageText, &RateMePopUp::acceptButtonText,
                        &RateMePopUp::rejectButtonText, &RateMePopUp::rejectButtonObj>();
}

void RateMePopUp::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  BasePopup::ShowPopUp(std::move(onShow), std::move(onClose));
  // The step is set anew at each opening, so that a popup that ended with the thanks begins with
  // the question again.
  ShowUI(StepEnum::RateMe);
  EventCenter::PostEvent(OnShowPopupEventWithData{.popUpType = popUpType, .thisPopup = this});
}

void RateMePopUp::ShowUI(StepEnum step) {
  // The step and the opening time must be set before Log is called, which reads both.
  stepEnum = step;
  const Texts& texts = TextsOf(step);
  Wording::Put(*titleText, texts.title);
  Wording::Put(*messageText, texts.message);
  Wording::Put(*acceptButtonText, texts.accept);
  Wording::Put(*rejectButtonText, "PascalCaseNo");
  // The thanks have nothing to refuse, so only the accept button stays.
  rejectButtonObj->SetActive(step == StepEnum::RateMe);
  // Each step has its own time: the thanks count from the return to the game, not from the first
  // opening.
  openTime = Now();
  Log("show", "show");
}

// The duration is in seconds since the current step was shown: shown at 100 and answered at 112.5,
// it logs 12.5.
void RateMePopUp::Log(const std::string& state, const std::string& choice) const {
  Localytics::Log_InteractWithPopUp(state, TextsOf(stepEnum).logName, choice, "mainmenu", 0, Now() - openTime,
                                    "none");
}

void RateMePopUp::OnClickAcceptButton() {
  // One button serves both steps: on the question it leads to the store and leaves the popup open,
  // on the thanks it closes.
  if (stepEnum == StepEnum::RateMe) return GoToStore();
  if (isClosing) return;
  Log("confirm", "close");
  Localytics::Log_RateUs("success");
  Close();
}

void RateMePopUp::GoToStore() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  FirebaseHelper::Instance().LogEvent("give_review");
  platform::Browser::Open(framework::GlobalContext::Environment().CurrentPlatform().storeUrl);
  RateMeHelper::Instance().Rate();
  // OnPause waits for this flag; without it the return from the store would look like any other
  // resume.
  isInStore = true;
  Log("confirm", "rateme");
  Localytics::Log_RateUs("attempt");
  Saved::RateMeAttempt.Set(Saved::RateMeAttempt() + 1);
}

void RateMePopUp::OnPause(bool isPaused) {
  // The exchange clears the flag as it reads it, so that a later pause during the thanks doesn't
  // show and log them again.
  if (!isPaused && std::exchange(isInStore, false)) ShowUI(StepEnum::ThankYou);
}

void RateMePopUp::OnClickRejectButton() {
  // A second click while the popup is hiding must not log and close once more.
  if (isClosing) return;
  Log("confirm", "close");
  FirebaseHelper::Instance().LogEvent("close_rateme");
  Close();
}

void RateMePopUp::Close() {
  isClosing = true;
  EventCenter::PostEvent<OnClosePopupEvent>();
  CheckIfCloseLastPopup();
  HideAndReturn();
}

void RateMePopUp::OnDisabled() {
  BasePopup::OnDisabled();
  EventCenter::PostEvent<OnCloseRateMeEvent>();
}

// ---- when the game offers it by itself

namespace {

// Not a mere question: it may reset the saved count and time, even when the answer is then no.
bool IsQuestionDue() {
  const engine::DateTime now = engine::Clock::UtcNow();
  const auto interval = engine::TimeSpan::FromHours(GameConfigTable::RateMeIntervalHours());
  const engine::DateTime last = Saved::LastRateMeShowTime();
  // A clock that was set back would otherwise keep the window open until it caught up with the
  // saved time. With an interval of 24 hours and a last time of 10:00, the count starts again from
  // 10:00 the next day, that moment included.
  if (now < last || now >= last + interval) {
    Saved::RateMeShownCount.Set(0);
    Saved::LastRateMeShowTime.Set(now);
  }
  return GameConfigTable::CanShowRateMe() && Saved::RateMeShownCount() < GameConfigTable::MaxRateMeCount() &&
         RateMeHelper::Instance().ShouldShowRateMe() && !Saved::HasNoAds();
}
engine::FrameTask AskForRating() {
  RateMeHelper::Instance().OnAsked();
  // The interval thus runs from the latest asking, not from the check that opened the window.
  Saved::LastRateMeShowTime.Set(engine::Clock::UtcNow());
  Saved::RateMeShownCount.Set(Saved::RateMeShownCount() + 1);
  UIManager::Instance()->OpenPopUp(PopUpType::RateMe);
  co_await BasePopup::UntilClosed(PopUpType::RateMe);
}
const Offer ratingAtArrival{OfferMoment::Arrival, 190, &IsQuestionDue, &AskForRating, Manner::Novelty};

}  // namespace

}  // namespace game

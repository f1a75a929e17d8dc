// What live events show by themselves when the player comes to his store, or back to the game.

#include <cmath>

#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/liveevents/LiveEventAssetLoader.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/liveevents/LiveEventRewards.h"
#include "game/save/ServerNow.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::SaveDataHelper;

LiveEventManager& Events() {
  return LiveEventManager::Instance();
}

bool IsQuiet() {
  return !LiveEventRewards::Instance().IsClaiming() && !LiveEventAssetLoader::Instance().IsAnyPopupOut();
}

// ---- how its store is played

std::string TutorialKey() {
  return Events().CurrentEventName() + "IstutorialShowed";
}
bool IsTutorialDue() {
  return SceneLoader::IsLiveEventLevel() && Events().IsEventStarted() &&
         !SaveDataHelper::Instance().GetBool(TutorialKey(), false);
}
engine::FrameTask ShowTutorial() {
  SaveDataHelper::Instance().SetBool(TutorialKey(), true);
  Events().ShowCurrentEventPopup(LiveEventPopupType::Tutorial);
  co_await engine::Until([] { return IsQuiet(); });
}
const Offer tutorialAtArrival{OfferMoment::Arrival, 10, &IsTutorialDue, &ShowTutorial, Manner::AtOnce};

// ---- how the player did in the last one

bool IsResultDue() {
  return LiveEventRewards::Instance().IsDue();
}
engine::FrameTask ShowResult() {
  LiveEventRewards::Instance().Claim();
  co_await engine::Until([] { return IsQuiet(); });
}
const Offer resultAtArrival{OfferMoment::Arrival, 110, &IsResultDue, &ShowResult};
const Offer resultAtReturn{OfferMoment::Return, 30, &IsResultDue, &ShowResult};

// Whoever is still in its store would spend his money there in vain.
const Offer resultAtClosing{OfferMoment::Closing, 10, &IsResultDue, &ShowResult, Manner::AtOnce};
void TellWhoIsThere() {
  if (SceneLoader::IsLiveEventLevel()) Offers::Begin(OfferMoment::Closing);
}
const framework::Hears<LiveEventEndEvent, &TellWhoIsThere> hearsEnd;

// ---- the one that is on

std::string WelcomeKey() {
  return Events().CurrentEventData()->EventSaveKey() + "_LastEventWelcomeOpenTime";
}
bool HasCooledDown() {
  const auto cooldown = engine::TimeSpan::FromHours(GameConfigTable::LiveEventWelcomeCooldownHours());
  const engine::DateTime now = ServerNow();
  const engine::DateTime last = SaveDataHelper::Instance().GetDateTime(WelcomeKey(), engine::DateTime::Min());
  return now < last || last + cooldown <= now;
}
bool IsWelcomeDue() {
  return Events().IsEventStarted() && !Events().WasShown(LiveEventPopupType::EventPopup) &&
         !SceneLoader::IsLiveEventLevel() && HasCooledDown();
}
engine::FrameTask ShowWelcome() {
  SaveDataHelper::Instance().SetDateTime(WelcomeKey(), ServerNow());
  Events().IsShownFirst(LiveEventPopupType::EventPopup);
  Events().ShowCurrentEventPopup(LiveEventPopupType::EventPopup);
  co_await engine::Until([] { return IsQuiet(); });
}
const Offer welcomeAtArrival{OfferMoment::Arrival, 120, &IsWelcomeDue, &ShowWelcome, Manner::Novelty};
const Offer welcomeAtReturn{OfferMoment::Return, 40, &IsWelcomeDue, &ShowWelcome, Manner::Novelty};

// ---- the next one: a week, three days and a day before; and once as soon as there is none, so that nobody
// has to wonder whether another one comes. However often he comes on such a day, he hears it once.

int DaysToNext() {
  return static_cast<int>(std::ceil(static_cast<float>(Events().GetNextEventStartRemainTime().TotalDays())));
}
// How many days before it he has heard of it last; 0 if he hasn't.
std::string AnnouncedKey() {
  return Events().NextEventData()->EventSaveKey() + "_AnnouncedDaysBefore";
}
bool IsReminderDue() {
  if (!Events().NextEventData() || Events().IsRegistered() || Events().WasShown(LiveEventPopupType::PreReg))
    return false;
  const int days = DaysToNext();
  const int announced = SaveDataHelper::Instance().GetInt(AnnouncedKey(), 0);
  const bool isTimeToSay = days == 1 || days == 3 || days == 7;
  return days != announced && (isTimeToSay || (announced == 0 && !Events().CurrentEventData()));
}
engine::FrameTask ShowReminder() {
  SaveDataHelper::Instance().SetInt(AnnouncedKey(), DaysToNext());
  Events().IsShownFirst(LiveEventPopupType::PreReg);
  Events().ShowNextEventPopup(LiveEventPopupType::PreReg);
  co_await engine::Until([] { return IsQuiet(); });
}
const Offer reminderAtArrival{OfferMoment::Arrival, 130, &IsReminderDue, &ShowReminder, Manner::Novelty};

}  // namespace
}  // namespace game

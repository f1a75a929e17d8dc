// What live events show by themselves when the player comes to his store, or is there when one begins.

#include <cmath>

#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/liveevents/LiveEventAssetLoader.h"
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
const Offer tutorialAtArrival{OfferMoment::Arrival, 10, &IsTutorialDue, &ShowTutorial};

// ---- how the player did in the last one

bool IsResultDue() {
  return LiveEventRewards::Instance().IsDue();
}
engine::FrameTask ShowResult() {
  LiveEventRewards::Instance().Claim();
  co_await engine::Until([] { return IsQuiet(); });
}
const Offer resultAtArrival{OfferMoment::Arrival, 110, &IsResultDue, &ShowResult};

// ---- the one that is on

bool HasCooledDown() {
  const std::string key = Events().CurrentEventData()->EventSaveKey() + "_LastEventWelcomeOpenTime";
  const auto cooldown = engine::TimeSpan::FromHours(GameConfigTable::LiveEventWelcomeCooldownHours());
  const engine::DateTime now = ServerNow();
  const engine::DateTime last = SaveDataHelper::Instance().GetDateTime(key, engine::DateTime::Min());
  if (last <= now && now < last + cooldown) return false;
  SaveDataHelper::Instance().SetDateTime(key, now);
  return true;
}
bool IsWelcomeDue() {
  return Events().IsEventStarted() && !SceneLoader::IsLiveEventLevel() &&
         !Events().WasShown(LiveEventPopupType::EventPopup) && HasCooledDown();
}
engine::FrameTask ShowWelcome() {
  Events().IsShownFirst(LiveEventPopupType::EventPopup);
  Events().ShowCurrentEventPopup(LiveEventPopupType::EventPopup);
  co_await engine::Until([] { return IsQuiet(); });
}
const Offer welcomeAtArrival{OfferMoment::Arrival, 120, &IsWelcomeDue, &ShowWelcome};

// Each event welcomes him, also when it follows another one.
void OpenWelcome() {
  if (Events().IsEventStarted() && !SceneLoader::IsLiveEventLevel() && HasCooledDown())
    Events().ShowCurrentEventPopup(LiveEventPopupType::EventPopup);
  Events().IsShownFirst(LiveEventPopupType::EventPopup);
}
void OnEventStart() {
  if (Events().IsPlayerInStore()) {
    Offers::WaitUntilUnlockPopupSequence(engine::Callback<>::To<&OpenWelcome>());
  }
}
const framework::Hears<LiveEventStartEvent, &OnEventStart> hearsStart;

// ---- the next one: a week, three days and a day before

bool IsReminderDue() {
  if (!Events().NextEventData() || Events().IsRegistered()) return false;
  const auto days = std::ceil(static_cast<float>(Events().GetNextEventStartRemainTime().TotalDays()));
  return (days == 1 || days == 3 || days == 7) && Events().IsShownFirst(LiveEventPopupType::PreReg);
}
engine::FrameTask ShowReminder() {
  Events().ShowNextEventPopup(LiveEventPopupType::PreReg);
  co_await engine::Until([] { return IsQuiet(); });
}
const Offer reminderAtArrival{OfferMoment::Arrival, 130, &IsReminderDue, &ShowReminder};

}  // namespace
}  // namespace game

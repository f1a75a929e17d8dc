/*
 * Shows what has been unlocked, one thing after another. OnCreated() turns a fixed list of steps
 * into a sequence, and CheckIfShowUnlockPopupEvent moves it on. A step whose turn comes either has
 * nothing to show and goes on by itself, or opens something and leaves it to a callback to post
 * the event. Every new step must keep to this, or the ones behind it wait. The flags say what is
 * still to be shown.
 */
#include "game/progression/UnlockPopups.h"

#include "engine/base/Clock.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/hud/SideMenu.h"
#include "game/hud/UIManager.h"
#include "game/popups/BasePopup.h"
#include "game/quests/DailyQuestManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/RateMeHelper.h"
#include "game/shop/TimerManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/Events.h"
#include "game/tutorial/TutorialPointers.h"

namespace game {
namespace {

using engine::Callback;
using framework::EventCenter;

const engine::Registered<UnlockPopups> registeredUnlockPopups;

SideMenu& Menu() {
  return *UIManager::Instance()->sideMenu;
}

// A free function, so the callback of a popup needs no pointer to this object; the event finds its
// way back through the registration in OnCreated().
void GoOn() {
  EventCenter::PostEvent<CheckIfShowUnlockPopupEvent>();
}

void OpenAndGoOn(PopUpType popup) {
  UIManager::Instance()->OpenPopUp(popup, {}, Callback<>::To<&GoOn>());
}

}  // namespace

void UnlockPopups::OnCreated() {
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<CheckIfShowUnlockPopupEvent, &UnlockPopups::CheckIfShowUnlockPopup>(this);
  // The order here is the order of showing. A step without a flag gets its turn each time and
  // decides for itself.
  constexpr Step kSteps[] = {
      {&UnlockPopups::IsStartUpgradeTutorial, &UnlockPopups::StartUpgradeTutorial},
      {&UnlockPopups::IsUnlockRollingOffer, &UnlockPopups::CheckIfUnlockRollingOffer},
      {&UnlockPopups::IsStartGachaTutorial, &UnlockPopups::StartGachaTutorial},
      {&UnlockPopups::IsUnlockStarterPack, &UnlockPopups::CheckIfUnlockStarterPack},
      {&UnlockPopups::IsUnlockLeaderBorad, &UnlockPopups::CheckIfUnlockLeaderboard},
      {&UnlockPopups::IsUnlockDailySpin, &UnlockPopups::CheckIfUnlockDailySpin},
      {nullptr, &UnlockPopups::CheckIfShowRateMePopUp},
      {&UnlockPopups::IsUnlockDailyQuest, &UnlockPopups::CheckIfUnlockDailyQuestandBattlepass},
  };
  std::vector<Callback<>> steps;
  // The step is captured by copy, because the callbacks outlive this local table.
  for (const Step& step : kSteps) steps.emplace_back(this, [this, step] { PopupTrigger(step); });
  showUnlockPopUpSequence = ShowPopupSequence(std::move(steps));
}

void UnlockPopups::WaitUntilUnlockPopupSequence(Callback<> action) {
  showUnlockPopUpSequence.AddShowPopupSequence(*this, std::move(action));
}

void UnlockPopups::PopupTrigger(Step step) {
  // The flag is read when the turn comes, not when the list is built, so one that is set later
  // still counts.
  step.flag && !(this->*step.flag) ? CheckIfShowUnlockPopup() : (this->*step.action)();
}

void UnlockPopups::CheckIfUnlockRollingOffer() {
  if (!EnableFeatureTable::EnablRollingOffer()) return CheckIfShowUnlockPopup();
  EventCenter::PostEvent<UnlockRollingOfferEvent>();
  Menu().UpdateRollingOfferButton();
  // Cleared before going on, so the offer isn't announced again. With the feature off, the early
  // return above leaves the flag as it is.
  IsUnlockRollingOffer = false;
  GoOn();
}

void UnlockPopups::StartGachaTutorial() {
  // Goes on only if no tutorial has begun; otherwise the sequence rests here.
  if (!TutorialPointers::Instance()->StartGachaTutorial()) CheckIfShowUnlockPopup();
}

void UnlockPopups::CheckIfUnlockStarterPack() {
  if (auto* timers = TimerManager::Instance()) timers->OnStarterPackUnlock();
  OpenAndGoOn(PopUpType::StarterPack);
  Menu().UpdateNoAdsGroup();
  IsUnlockStarterPack = false;
}

void UnlockPopups::CheckIfUnlockLeaderboard() {
  Menu().UnlockLeaderboard();
  IsUnlockLeaderBorad = false;
  GoOn();
}

void UnlockPopups::CheckIfUnlockDailySpin() {
  EventCenter::PostEvent<UnlockDailySpinEvent>();
  BasePopup::StampClickOpenTime();
  OpenAndGoOn(PopUpType::DailySpin);
  Menu().UpdateDailySpinButton();
  IsUnlockDailySpin = false;
}

void UnlockPopups::CheckIfShowRateMePopUp() {
  using Saved = PlayerPrefsProperties;
  const engine::DateTime now = engine::Clock::UtcNow();
  const auto interval = engine::TimeSpan::FromHours(GameConfigTable::RateMeIntervalHours());
  // The saved time marks the start of a period, not the last popup, and moves even if nothing is
  // shown. With an interval of 24 hours and at most 2, a period begun at 10:00 allows two popups
  // until 10:00 the next day, and then the count starts from 0.
  if (now >= Saved::LastRateMeShowTime() + interval) {
    Saved::RateMeShownCount.Set(0);
    Saved::LastRateMeShowTime.Set(now);
  }
  const int shown = Saved::RateMeShownCount();
  const bool isDue = GameConfigTable::CanShowRateMe() && shown < GameConfigTable::MaxRateMeCount() &&
                     RateMeHelper::Instance().ShouldShowRateMe() && !Saved::HasNoAds();
  if (!isDue) return CheckIfShowUnlockPopup();
  OpenAndGoOn(PopUpType::RateMe);
  Saved::RateMeShownCount.Set(shown + 1);
}

void UnlockPopups::CheckIfUnlockDailyQuestandBattlepass() {
  // Without the server's time the flag stays set, so a later run of the sequence can try again.
  if (!framework::ServerTimeHelper::Instance().IsServerTimeSynced()) return CheckIfShowUnlockPopup();
  if (auto* quests = DailyQuestManager::Instance()) quests->Init();
  Menu().UpdateBattlepassBtn();
  if (EnableFeatureTable::EnableBattlePass()) EventCenter::PostEvent<OnBattlepassUnlock>();
  BasePopup::StampClickOpenTime();
  // This popup has its own callback instead of GoOn(), because the battle pass tutorial has to
  // follow once it is closed.
  UIManager::Instance()->OpenPopUp(PopUpType::DailyQuest, {},
                                   Callback<>::To<&UnlockPopups::OnDailyQuestClosed>(this));
  IsUnlockDailyQuest = false;
}

void UnlockPopups::OnDailyQuestClosed() {
  GoOn();
  if (EnableFeatureTable::EnableBattlePass()) TutorialPointers::Instance()->StartBattlePassTutorial();
}

}  // namespace game

/*
 * Runs the wait at a machine and the payment after it. A subclass shows the machine and calls
 * BeginCountDown; when the time is up, Pay buys what its Reward describes and hands the result to
 * its OnPaid or OnFailed. Visibility is the shared condition: a hidden machine neither starts a
 * count down nor locks the menu.
 */
#include "game/boosts/AtmMachine.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/net/Reachability.h"
#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/boosts/BoostsEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

// It may still name a machine whose count down is over, which is why IsInUse asks that machine,
// too.
engine::PerRun<engine::Ref<AtmMachine>> inUse;

bool IsInUse() {
  return *inUse && (*inUse)->IsCountingDown();
}
const Occupation waitingForMoney{&IsInUse};

}  // namespace

bool IsAtmUnlocked() {
  return SaveDataManager::Instance().HasBought(AdConfigTable::AtmUnlockPlot());
}

bool HasTicketOrNetwork() {
  return SaveDataManager::Instance().CurrentRvTicket() > 0 || engine::IsOnline();
}

// One ticket makes this false even offline. Without tickets it takes both a network and a video
// that is available: online with no video, it is true.
bool NoTicketsAndNoInternetOrRv() {
  return !HasTicketOrNetwork() || (SaveDataManager::Instance().CurrentRvTicket() < 1 &&
                                   !AdsManager::Instance().IsRewardedVideoAvailable());
}

engine::FieldList<AtmMachine> AtmMachine::Fields() {
  using A = AtmMachine;
  return engine::Fields<&A::pathingTransform, &A::atmCanvas, &A::particleSystemObject, &A::animator,
                        &A::payParticle>();
}

void AtmMachine::OnDestroyed() {
  // Otherwise the menu could stay locked by a machine that is gone.
  LockMenu(false);
}

// ---- what the player sees

void AtmMachine::Show(bool isShown) {
  // His tickets may have changed while the sign was hidden.
  if (isShown) atmCanvas->CheckAndShowPaymentMethodIcon();
  atmCanvas->ShowHideIndicator(isShown);
  particleSystemObject->SetActive(isShown);
  if (!isShown) LockMenu(false);  // he waits for nothing any more
  if (!animator) return;
  // StayAwayUntilReady may have switched it off. Hiding leaves the object active and just clears
  // the flag.
  if (isShown) animator->Owner().SetActive(true);
  animator->SetBool("IsReady", isShown);
}

void AtmMachine::StayAwayUntilReady() {
  if (animator) animator->Owner().SetActive(false);
}

bool AtmMachine::IsShown() const {
  // Pay hides the sign but not the particles, so both are asked.
  return atmCanvas->Owner().IsActiveSelf() && particleSystemObject->IsActiveSelf();
}

void AtmMachine::LockMenu(bool isLocked) {
  // Unlocking works in any state, locking just for a machine that is shown.
  if (!isLocked || IsShown()) menuLock.Set(isLocked);
}

// ---- what he does

void AtmMachine::SetPlayerIn(bool isIn) {
  isPlayerIn = isIn;
  if (isIn) return atmCanvas->ScaleUp();
  LockMenu(false);
  atmCanvas->ResetScale();
}

void AtmMachine::BeginCountDown() {
  // A second call leaves the running count down alone, so his time isn't set back.
  if (!countDownFrameTask && IsShown()) {
    *inUse = this;
    StartTask(countDownFrameTask, CountDown());
  }
  const MainPlayerController* player = MainPlayerController::Instance();
  const int carried = player ? player->GetInHandItemNum() : 0;
  // Maps count from 0, the log from 1: map 0 is written as "1_ATM".
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  Localytics::Log_InteractWithObject(LogType(), carried, carried, 0, engine::Format("{0}_ATM", store), 0,
                                     RewardAmount(), 0);
}

void AtmMachine::StopCountDown() {
  StopTask(countDownFrameTask);
  atmCanvas->ResetCountDown();
}

// No film begins while his eyes are on something else, such as a popup or a ride of the camera.
engine::FrameTask AtmMachine::CountDown() {
  co_await engine::Until([] { return !GameJoystick::IsTakenByGame(); });
  framework::EventCenter::PostEvent<OnAtmCountDownEvent>();
  const float whole = AdConfigTable::AtmUseTime();
  for (float left = whole; left > 0;) {
    // The bar fills up: with 2 of 3 seconds left it stands at one third.
    atmCanvas->SetCountDownProgress(left, whole);
    co_await engine::NextFrame();
    // Time stands still while the game holds him. A popup of two seconds makes the wait two
    // seconds longer, and the bar goes on from where it was.
    if (!GameJoystick::IsTakenByGame()) left -= engine::Time::Delta();
  }
  countDownFrameTask = {};  // the answer may come at once, and begin the next one
  Pay();
}

void AtmMachine::Pay() {
  // From here on IsShown is false, so no other count down can begin during the purchase until
  // Show(true).
  atmCanvas->ShowHideIndicator(false);
  atmCanvas->ResetCountDown();
  RvPurchase reward = Reward();
  reward.Button = VideoButton::Alone;
  reward.Buy(RvPayment::Video, {this, [this](bool isPaid) {
                                  // A failed purchase leaves before the animation and the
                                  // particles, which are for money that really comes.
                                  if (!isPaid) return OnFailed();
                                  if (animator) animator->Play("Pay");
                                  if (payParticle) payParticle->Play();
                                  OnPaid();
                                }});
}

}  // namespace game

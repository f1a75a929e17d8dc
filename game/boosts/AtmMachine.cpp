#include "game/boosts/AtmMachine.h"

#include "engine/base/Text.h"
#include "engine/net/Reachability.h"
#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/boosts/BoostsEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/store/player/MainPlayerController.h"

namespace game {

bool IsAtmUnlocked() {
  return SaveDataManager::Instance().HasBought(AdConfigTable::AtmUnlockPlot());
}

bool HasTicketOrNetwork() {
  return SaveDataManager::Instance().CurrentRvTicket() > 0 || engine::IsOnline();
}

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
  LockMenu(false);
}

// ---- what the player sees

void AtmMachine::Show(bool isShown) {
  if (isShown) atmCanvas->CheckAndShowPaymentMethodIcon();
  atmCanvas->ShowHideIndicator(isShown);
  particleSystemObject->SetActive(isShown);
  if (!animator) return;
  if (isShown) animator->Owner().SetActive(true);
  animator->SetBool("IsReady", isShown);
}

void AtmMachine::StayAwayUntilReady() {
  if (animator) animator->Owner().SetActive(false);
}

bool AtmMachine::IsShown() const {
  return atmCanvas->Owner().IsActiveSelf() && particleSystemObject->IsActiveSelf();
}

void AtmMachine::LockMenu(bool isLocked) {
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
  if (!countDownFrameTask && IsShown()) {
    framework::EventCenter::PostEvent<OnAtmCountDownEvent>();
    StartTask(countDownFrameTask, CountDown());
  }
  const MainPlayerController* player = MainPlayerController::Instance();
  const int carried = player ? player->GetInHandItemNum() : 0;
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  Localytics::Log_InteractWithObject(LogType(), carried, carried, 0, engine::Format("{0}_ATM", store), 0,
                                     RewardAmount(), 0);
}

void AtmMachine::StopCountDown() {
  StopTask(countDownFrameTask);
  atmCanvas->ResetCountDown();
}

engine::FrameTask AtmMachine::CountDown() {
  const float whole = AdConfigTable::AtmUseTime();
  for (float left = whole; left > 0; left -= engine::Time::Delta()) {
    atmCanvas->SetCountDownProgress(left, whole);
    co_await engine::NextFrame();
  }
  countDownFrameTask = {};  // the answer may come at once, and begin the next one
  Pay();
}

void AtmMachine::Pay() {
  atmCanvas->ShowHideIndicator(false);
  atmCanvas->ResetCountDown();
  Reward().Buy(RvPayment::Video, {this, [this](bool isPaid) {
                                    if (!isPaid) return OnFailed();
                                    if (animator) animator->Play("Pay");
                                    if (payParticle) payParticle->Play();
                                    OnPaid();
                                  }});
}

}  // namespace game

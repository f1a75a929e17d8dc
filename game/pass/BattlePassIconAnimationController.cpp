#include "game/pass/BattlePassIconAnimationController.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/PassEvents.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<BattlePassIconAnimationController> registeredBattlePassIconAnimationController;

int PresentLevel() {
  return BattlePassManager::Instance().CurrentRewardTrackIndex() + 1;
}
float PresentProgress() {
  return BattlePassManager::Instance().GetCurrentLevelProgress();
}

}  // namespace

engine::FieldList<BattlePassIconAnimationController> BattlePassIconAnimationController::Fields() {
  using Icon = BattlePassIconAnimationController;
  return engine::Fields<&Icon::animator, &Icon::levelText, &Icon::fillImage, &Icon::remainTimeText>();
}

void BattlePassIconAnimationController::OnStart() {
  using Icon = BattlePassIconAnimationController;
  EventCenter::RegisterEvent<OnMedalHitBattlePassIcon, &Icon::OnMedalHit>(this);
  EventCenter::RegisterEvent<UpdateBattlePassIconProgress, &Icon::UpdateProgress>(this);
  EventCenter::RegisterEvent<OnBattlePassRemainTimeUpdate, &Icon::ShowRemainingTime>(this);
  EventCenter::RegisterEvent<OnBuyBattlePassRewardTrack, &Icon::ShowPresent>(this);
  EventCenter::RegisterEvent<OnBattlePassResetEvent, &Icon::ShowPresent>(this);
}

void BattlePassIconAnimationController::OnEnabled() {
  ShowPresent();
  ShowRemainingTime();
}

void BattlePassIconAnimationController::ShowPresent() {
  StopTask(progressTask_);
  ShowLevel(PresentLevel());
  fillImage->Value = PresentProgress();
}

void BattlePassIconAnimationController::ShowLevel(int level) {
  currentLevel = level;
  levelText->Text = std::to_string(level);
}

// The icon may be there before the clock is known; the first tick of the season tells it then.
void BattlePassIconAnimationController::ShowRemainingTime() {
  if (!framework::ServerTimeHelper::Instance().IsServerTimeSynced()) return remainTimeText->Text.clear();
  const engine::TimeSpan left = BattlePassManager::Instance().RemainTimeSpan();
  TimeLeft::PutDays(*remainTimeText, left, "BattlePassRemainTime");
}

void BattlePassIconAnimationController::OnMedalHit() {
  if (animator && !WeakDevice::Is()) animator->Play("Pulse");
}

void BattlePassIconAnimationController::UpdateProgress() {
  StopTask(progressTask_);
  if (IsRunning()) StartTask(progressTask_, Fill());
}

// Once around for each level on the way.
engine::FrameTask BattlePassIconAnimationController::Fill() {
  const int target = PresentLevel();
  const float way = PresentProgress() + static_cast<float>(target - currentLevel) - fillImage->Value;
  const float rate = std::max(way, 0.0f) * 0.5f;
  while (currentLevel < target) {
    while (fillImage->Value < 1) {
      fillImage->Value += rate * engine::Time::Delta();
      co_await engine::NextFrame();
    }
    fillImage->Value = 0;
    ShowLevel(currentLevel + 1);
  }
  while (rate > 0 && fillImage->Value < PresentProgress()) {
    fillImage->Value += rate * engine::Time::Delta();
    co_await engine::NextFrame();
  }
  fillImage->Value = PresentProgress();
}

}  // namespace game

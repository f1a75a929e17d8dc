/*
 * Remembers what a machine gave last and, when the store expands, shows that sum beside the new
 * one. A change of the ad settings renews the remembered sum silently, so the next message starts
 * from the right number.
 */
#include "game/boosts/AtmUpgradeMessage.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/boosts/AtmMachine.h"
#include "game/boosts/AtmManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<AtmUpgradeMessage> registeredAtmUpgradeMessage;

constexpr double kDelay = 1.3;
constexpr float FADE_INTERVAL = 3.5f;

}  // namespace

engine::FieldList<AtmUpgradeMessage> AtmUpgradeMessage::Fields() {
  using M = AtmUpgradeMessage;
  return engine::Fields<&M::message, &M::canvasGroup, &M::fadeCanvasCurve, &M::cashBeforeUpgrade,
                        &M::cashAfterUpgrade>();
}

void AtmUpgradeMessage::OnStart() {
  UpdateRewardMoney();
  EventCenter::RegisterEvent<OnAdsConfigUpdate, &AtmUpgradeMessage::UpdateRewardMoney>(this);
  EventCenter::RegisterEvent<OnUpdateExpansionNumEvent, &AtmUpgradeMessage::OnRewardMoneyChanged>(this);
}

void AtmUpgradeMessage::UpdateRewardMoney() {
  rewardMoney = AtmRewardMoney();
}

// Works out the sum by itself instead of asking AtmManager, which listens to the same event and
// may not have had its turn yet. The old sum has to be read before the update overwrites it.
void AtmUpgradeMessage::OnRewardMoneyChanged() {
  const int before = rewardMoney;
  UpdateRewardMoney();
  const auto* machine = Find<AtmMachine>();
  // Where no machine is found, being unlocked is enough.
  const bool isThere = IsAtmUnlocked() && (!machine || machine->IsThere());
  if (isThere) ShowUpgradeMessage(before, rewardMoney);
}

void AtmUpgradeMessage::ShowUpgradeMessage(int origenAmount, int afterAmount) {
  cashBeforeUpgrade->Text = engine::Format("{0:N0}", origenAmount);
  cashAfterUpgrade->Text = engine::Format("{0:N0}", afterAmount);
  message->SetActive(true);
  StopTask(showMessageFrameTask);  // a second gain is shown as long as the first
  StartTask(showMessageFrameTask, C_ShowUpgradeMessage());
}

engine::FrameTask AtmUpgradeMessage::C_ShowUpgradeMessage() {
  // An earlier message may have been stopped in mid-fade and left this low.
  canvasGroup->Alpha = 1;
  co_await engine::Seconds(kDelay);
  for (float time = 0; time < FADE_INTERVAL; time += engine::Time::Delta()) {
    // On a weak device it stays fully visible and vanishes at the end, after the same 1.3 + 3.5 =
    // 4.8 seconds.
    if (!WeakDevice::Is()) canvasGroup->Alpha = fadeCanvasCurve.At(time / FADE_INTERVAL);
    co_await engine::NextFrame();
  }
  message->SetActive(false);
}

}  // namespace game

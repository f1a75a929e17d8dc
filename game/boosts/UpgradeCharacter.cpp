/*
 * Shows the running boosts with clock and ring, and counts them down while the player is in a
 * store. RunningBoosts keeps the seconds; here one task per kind passes them, and at the end hides
 * the icon and tells the spawn manager, which lets the kind rest. Other code starts or shortens
 * boosts through it as well.
 */
#include "game/boosts/UpgradeCharacter.h"

#include <algorithm>

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/RunningBoosts.h"
#include "game/popups/PopupEvents.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<UpgradeCharacter> registeredUpgradeCharacter;

// Money is missing here because it is paid out at once and has no time to count.
constexpr RvBoosterType kTypes[] = {RvBoosterType::MOVE_MENT_SPEED, RvBoosterType::MONEY_EARNED_FROM_SALES,
                                    RvBoosterType::WORKER_SPEED, RvBoosterType::EXTRA_CUSTOMERS};

// "MOVE_MENT_SPEED WORKER_SPEED": those that run.
std::string TellBoosts() {
  std::string text;
  for (const RvBoosterType type : kTypes) {
    const int left = RunningBoosts::Instance().SecondsLeft(type);
    if (left > 0) text += (text.empty() ? "" : " ") + engine::EnumText(type);
  }
  return text.empty() ? "none" : text;
}

}  // namespace

engine::FieldList<UpgradeCharacter> UpgradeCharacter::Fields() {
  using U = UpgradeCharacter;
  return engine::Fields<&U::canvasGroup, &U::bar, &U::activeBoost, &U::timerTextUpgradeItem, &U::timeRings>();
}

void UpgradeCharacter::ActivateBuff(RvBoosterType type, int duration) {
  // -1 asks for the usual time of that kind; other values are taken as seconds.
  RunningBoosts::Instance().Activate(type, duration == -1 ? RunningBoosts::UsualSeconds(type) : duration);
}

void UpgradeCharacter::RemoveActivatedUpgrade(RvBoosterType type) {
  // Leaves a second instead of none, so the end still comes by way of CountDown and its tidying
  // up.
  RunningBoosts::Instance().LeaveOneSecond(type);
}

void UpgradeCharacter::OnCreated() {
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<OnBoostBegunEvent, &UpgradeCharacter::OnBoostBegun>(this);
  EventCenter::RegisterEvent<LockMainMenuEvent, &UpgradeCharacter::LockRVButtons>(this);
  engine::Facts::Add("boosts", *this, &TellBoosts);
  engine::Facts::Add("boost_time", *this, [] {
    // The longest of the four: with 0, 40, 90 and 0 seconds left it tells 90.
    int longest = 0;
    for (const RvBoosterType type : kTypes)
      longest = std::max(longest, RunningBoosts::Instance().SecondsLeft(type));
    return std::to_string(longest);
  });
}

void UpgradeCharacter::OnEnabled() {
  // All are hidden before the first begins, so no icon stays from last time for a boost that has
  // since run out.
  for (const RvBoosterType type : kTypes) VisibleBuff(type, false);
  for (const RvBoosterType type : kTypes) RunningBoosts::Instance().Begin(type);
}

void UpgradeCharacter::LockRVButtons(LockMainMenuEvent& event) {
  // Locks are counted: after two locks and one release the buttons are still off. The floor of 0
  // keeps a surplus release from cancelling the next lock.
  lockChangeMapEventPostedNum = std::max(0, lockChangeMapEventPostedNum + (event.IsLock ? 1 : -1));
  canvasGroup->Interactable = lockChangeMapEventPostedNum == 0;
}

// ---- a boost

// One that begins while the player is between the stores is counted from when he is back.
void UpgradeCharacter::OnBoostBegun(OnBoostBegunEvent& event) {
  if (!IsRunning()) return;
  VisibleBuff(event.Type, true);
  // The time at the start is what a full ring means, and is set anew when a running boost is
  // prolonged.
  longest_[event.Type] = RunningBoosts::Instance().SecondsLeft(event.Type);
  engine::TaskHandle& counting = buffFrameTasks[event.Type];
  // A running count simply goes on with the new time; a second task would let the seconds pass
  // twice as fast.
  if (!counting) StartTask(counting, CountDown(event.Type));
}

engine::FrameTask UpgradeCharacter::CountDown(RvBoosterType type) {
  while (RunningBoosts::Instance().Pass(type)) {
    ShowTime(type);
    co_await engine::Seconds(1);
  }
  VisibleBuff(type, false);
  // Told after the icon is hidden. The manager may be absent, and then nobody needs to know.
  if (auto* boosts = RvBoostSpawnManager::Instance()) boosts->RemoveShowingOrActivatedBoost(type);
}

void UpgradeCharacter::VisibleBuff(RvBoosterType type, bool enable) {
  const auto index = static_cast<size_t>(type);
  // The kind's enum value is the place in the list, so icons must be in that order; a kind beyond
  // the end has none.
  if (index < activeBoost.size()) activeBoost[index]->SetActive(enable);
  const auto isSeen = [](const engine::Ref<engine::SceneObject>& icon) { return icon->IsActiveSelf(); };
  // The bar stays as long as one icon is on, so the end of one boost doesn't hide another.
  if (bar) bar->SetActive(std::ranges::any_of(activeBoost, isSeen));
}

void UpgradeCharacter::ShowTime(RvBoosterType type) {
  const auto index = static_cast<size_t>(type);
  const int left = RunningBoosts::Instance().SecondsLeft(type);
  if (index < timerTextUpgradeItem.size()) timerTextUpgradeItem[index]->Text = TimeLeft::Clock(left);
  // The share that is left: 30 of 120 seconds give 0.25. Dividing by at least 1 avoids a division
  // by zero when no starting time is known.
  if (index < timeRings.size())
    timeRings[index]->Value = static_cast<float>(left) / static_cast<float>(std::max(1, longest_[type]));
}

}  // namespace game

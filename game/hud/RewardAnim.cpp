/*
 * Plays a strip of rewards that pop up in turn, stay for a moment and vanish together. Play clears
 * what was there and starts C_Anim, which fills the units, awaits PopUp for each and calls back at
 * the end. PopUp drives size and opacity from the curves and starts the plus behind a unit as a
 * task of its own.
 */
#include "game/hud/RewardAnim.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/store/building/InGameDataManager.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<RewardAnim> registeredRewardAnim;

constexpr double kLoadSeconds = 0.5;
constexpr double kStaySeconds = 1;

void Fade(const engine::Ref<engine::Image>& icon, float alpha) {
  icon->Tint = icon->Tint.WithAlpha(alpha);
}

}  // namespace

engine::FieldList<RewardAnim> RewardAnim::Fields() {
  using R = RewardAnim;
  return engine::Fields<&R::strip, &R::rewardAnimUnits, &R::plusIcons, &R::rewardIcons, &R::scaleCurve,
                        &R::iconFadeCurve, &R::textFadeCurve, &R::frameNum>();
}

// The callback is the last step of C_Anim, so a run that is stopped here by a new one doesn't
// reach it.
void RewardAnim::Play(const std::vector<RewardAnimData>& rewards, engine::Callback<> callback) {
  StopAllTasks();
  HideAll();
  StartTask(C_Anim(rewards, std::move(callback)));
}

void RewardAnim::SetRewardIcon(const RewardAnimUnit& unit, const RewardAnimData& reward) const {
  const bool isHat = reward.RewardType == AnimRewardType::Hat;
  const auto index = static_cast<size_t>(reward.RewardType);
  // A hat's Amount is its number, which picks the sprite and must not be printed as a quantity.
  if (isHat) {
    unit.icon->Show(InGameDataManager::GetHatSprite(reward.Amount));
  } else if (index < rewardIcons.size()) {
    // Units are used again, so a hat's sprite from an earlier run is cleared before the icon is
    // set.
    unit.icon->Show({});
    unit.icon->Icon = rewardIcons[index];
  }
  unit.rewardAmountText->Text = isHat ? "" : engine::Format("{0:N0}", reward.Amount);
}

void RewardAnim::HideAll() const {
  // A unit is hidden by the parent of its icon, which takes the amount along; a plus is hidden by
  // itself.
  for (const RewardAnimUnit& unit : rewardAnimUnits) unit.icon->Owner().Parent()->SetActive(false);
  for (const auto& plus : plusIcons) plus->Owner().SetActive(false);
  if (strip) strip->SetActive(false);
}

// Rewards and callback are taken by value, because the task outlives the call that started it and
// a reference could dangle.
engine::FrameTask RewardAnim::C_Anim(std::vector<RewardAnimData> rewards, engine::Callback<> callback) {
  // Rewards beyond the number of units are left out.
  const size_t count = std::min(rewards.size(), rewardAnimUnits.size());
  for (size_t i = 0; i < count; ++i) SetRewardIcon(rewardAnimUnits[i], rewards[i]);
  strip->SetActive(true);
  co_await engine::Seconds(kLoadSeconds);
  for (size_t i = 0; i < count; ++i) {
    const RewardAnimUnit& unit = rewardAnimUnits[i];
    engine::Ref<engine::Image> next;
    // No plus follows the last reward: of three, the first two units get one and the third none.
    if (i + 1 < count && i < plusIcons.size()) next = plusIcons[i];
    unit.icon->Owner().Parent()->SetActive(true);
    co_await PopUp(unit.icon, unit.rewardAmountText, next);
  }
  co_await engine::Seconds(kStaySeconds);
  HideAll();
  callback();
}

// What comes next begins half way. A weak device has all of it at once.
engine::FrameTask RewardAnim::PopUp(engine::Ref<engine::Image> icon, engine::Ref<engine::Label> text,
                                    engine::Ref<engine::Image> next) {
  const bool isWeak = WeakDevice::Is();
  // A weak device starts at the last frame, so the loop runs once, with part at 1 and no wait.
  // Otherwise 24 gives 25 passes, from 0 to 24.
  for (int frame = isWeak ? frameNum : 0; frame <= frameNum; ++frame) {
    const float part = static_cast<float>(frame) / static_cast<float>(frameNum);
    // True in one pass only; with 24 frames the plus starts at frame 12.
    if (next && (isWeak || frame == frameNum / 2)) {
      next->Owner().SetActive(true);
      // Not awaited, so both move at the same time. It gets no text and no next, so the chain ends
      // there.
      StartTask(PopUp(next, {}, {}));
    }
    Fade(icon, iconFadeCurve.At(part));
    if (text) text->Tint = text->Tint.WithAlpha(textFadeCurve.At(part));
    icon->Owner().SetLocalScale(glm::vec3(scaleCurve.At(part)));
    if (!isWeak) co_await engine::NextFrame();
  }
}

}  // namespace game

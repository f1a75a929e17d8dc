#include "game/pass/BattlePassElementControl.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/BattlePassUiManager.h"
#include "game/pass/PassProperties.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/spin/SpinEvents.h"
#include "game/texts/Wording.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<BattlePassElementControl> registeredBattlePassElementControl;

constexpr float kMedalsPerLevel = 100;
constexpr float kFillPerSecond = 1.8f;
constexpr float kSizeOfCurrentNode = 1.15f;
const engine::Color kReached{1, 0.78f, 0.16f, 1};
const engine::Color kAhead{0.72f, 0.67f, 0.76f, 1};

}  // namespace

engine::FieldList<BattlePassElementControl> BattlePassElementControl::Fields() {
  using Row = BattlePassElementControl;
  return engine::Fields<&Row::reward_normal, &Row::reward_premium, &Row::node, &Row::nodeImg,
                        &Row::nodeAnimator, &Row::expText, &Row::expBar, &Row::barMask, &Row::buyLevelButton,
                        &Row::gemNeededText, &Row::freeTag, &Row::neededText>();
}
engine::HandlerList BattlePassElementControl::Handlers() {
  return engine::Handlers<&BattlePassElementControl::ShowExpNeeded,
                          &BattlePassElementControl::OnclickBuyRewardTrack>();
}

void BattlePassElementControl::Init(int levelFromOne) {
  level = levelFromOne;
  expText->Text =
      std::to_string(BattlePassRewardTrackConfigTable::Instance().GetRewardTrack(level - 1)->RequireMedals);
  expBar->SetActive(level < BattlePassRewardTrackConfigTable::Instance().RewardTrackNum());
  reward_normal->SetIndex(level);
  reward_premium->SetIndex(level);
}

bool BattlePassElementControl::isCurrentLevel() const {
  return isUnlocked() && !BattlePassManager::IsReached(level);
}
bool BattlePassElementControl::isNextLevel() const {
  return !isUnlocked() && BattlePassManager::Instance().CurrentRewardTrackIndex() == level - 1;
}

void BattlePassElementControl::Refresh() {
  const int track = level - 1;
  expGap = PlayerPrefsProperties::BattlePassTrackMedals() -
           BattlePassRewardTrackConfigTable::Instance().GetRewardTrack(track)->RequireMedals;
  nodeImg->Tint = isUnlocked() ? kReached : kAhead;
  node->SetLocalScale(glm::vec3(isCurrentLevel() ? kSizeOfCurrentNode : 1));
  barMask->Value = std::clamp(static_cast<float>(expGap) / kMedalsPerLevel, 0.0f, 1.0f);
  neededText->Owner().SetActive(false);

  const int price = BattlePassManager::LevelPrice();
  buyLevelButton->Owner().SetActive(isNextLevel());
  buyLevelButton->Interactable = Wallet::Of(CurrencyType::Gem).Has(price);
  gemNeededText->Text = std::to_string(price);
  freeTag->SetActive(price == 0);

  const auto stateOf = [&](bool isPremium) {
    if (!isUnlocked()) return BattlePassCellState::locked;
    return BattlePassManager::IsClaimed(track, isPremium) ? BattlePassCellState::claimed
                                                          : BattlePassCellState::unlocked;
  };
  if (reward_normal->Owner().IsActiveSelf()) reward_normal->SetState(stateOf(false), expGap);
  if (reward_premium->Owner().IsActiveSelf()) reward_premium->SetState(stateOf(true), expGap);
}

void BattlePassElementControl::ShowExpNeeded() {
  if (isUnlocked()) return;
  const bool isShown = neededText->Owner().IsActiveSelf();
  BattlePassUiManager::Instance()->TryInvokeOnPannelRefresh();
  if (isShown) return;
  buyLevelButton->Owner().SetActive(false);
  Wording::Put(*neededText, "BattlePass_expNeeded", -expGap);
  neededText->Owner().SetActive(true);
}

// One after another: the level that he has just bought comes first.
void BattlePassElementControl::OnclickBuyRewardTrack() {
  if (BattlePassUiManager::Instance()->IsPlayingLevelUpAnim()) return;
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  UIManager::Instance()->OpenBattlepassBuyLevelPopup();
}

engine::FrameTask BattlePassElementControl::FillBar() {
  while (barMask->Value < 1) {
    barMask->Value = std::min(1.0f, barMask->Value + kFillPerSecond * engine::Time::Delta());
    co_await engine::NextFrame();
  }
}

void BattlePassElementControl::PopNode() {
  Refresh();
  nodeAnimator->Play("Bump");
  framework::EventCenter::PostEvent<OnDailySpinStopEvent>();
}

}  // namespace game

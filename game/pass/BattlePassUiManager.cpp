/*
 * Runs the popup with the pass's levels, its medal progress and the time left. OnCreated builds a
 * row for each reward track, fills everything in and subscribes to events that lead back to
 * Refresh or RefreshInfo. When a level is bought, LevelUp takes over: while levelUpTask_ is set,
 * full refreshes asked for by events are dropped and the popup can't be closed with its button,
 * and one Refresh at the end catches up. The last part registers the menu entry that opens the
 * popup.
 */
#include "game/pass/BattlePassUiManager.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/pass/BattlePass.h"
#include "game/pass/BattlePassElementControl.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/PassEvents.h"
#include "game/pass/PassIntroduction.h"
#include "game/pass/PassProperties.h"
#include "game/pass/StoreBattlePassTable.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/terms/PopUpType.h"
#include "game/texts/TimeLeft.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<BattlePassUiManager> registeredBattlePassUiManager;
engine::PerRun<engine::Ref<BattlePassUiManager>> openPopup;

constexpr float kSecondsToLevelUp = 0.6f;
constexpr float kSecondsToFillMedals = 0.4f;

BattlePassManager& Pass() {
  return BattlePassManager::Instance();
}
// The index is that of the level still being worked toward, so index 4 means that four levels are
// reached. At the maximum nothing is left to work toward, and the current level counts too.
int ReachedLevel() {
  return Pass().CurrentRewardTrackIndex() + (Pass().isMaxLevel() ? 1 : 0);
}

}  // namespace

engine::FieldList<BattlePassUiManager> BattlePassUiManager::Fields() {
  using Popup = BattlePassUiManager;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&Popup::listContent, &Popup::scrollView, &Popup::levelRef, &Popup::medalProgressMask,
                        &Popup::progressBarText, &Popup::levelText, &Popup::remainTimeText,
                        &Popup::claimAllButton, &Popup::buyPremiumButton, &Popup::premiumPriceText,
                        &Popup::skipTutorialInfo>();
}
engine::HandlerList BattlePassUiManager::Handlers() {
  return BaseFunctionPopup::Handlers() +
         engine::Handlers<&BattlePassUiManager::GetAllReward, &BattlePassUiManager::OpeIapStorePopup,
                          &BattlePassUiManager::OnClickTutorialBtn>();
}

BattlePassUiManager* BattlePassUiManager::Instance() {
  return openPopup->Get();
}

// ---- its life

void BattlePassUiManager::OnCreated() {
  BaseFunctionPopup::OnCreated();
  *openPopup = this;
  // Rows must exist before Refresh, which goes through elements.
  BuildRows();
  Refresh();
  EventCenter::RegisterEvent<OnBattlePassResetEvent, &BattlePassUiManager::TryInvokeOnPannelRefresh>(this);
  EventCenter::RegisterEvent<OnGetBattlePassPremium, &BattlePassUiManager::TryInvokeOnPannelRefresh>(this);
  EventCenter::RegisterEvent<OnBattlePassMedalUpdateEvent, &BattlePassUiManager::TryInvokeOnPannelRefresh>(
      this);
  // Tied to RefreshInfo and not to the full refresh, so the time keeps running during a level-up
  // animation without touching the bar or the rows.
  EventCenter::RegisterEvent<OnBattlePassRemainTimeUpdate, &BattlePassUiManager::RefreshInfo>(this);
}

void BattlePassUiManager::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyUIController::mainGameUIs, false);
}

void BattlePassUiManager::OnStart() {
  // Needs the rows from OnCreated, since their number gives the height of one row.
  ScrollTo(Pass().CurrentRewardTrackIndex());
  if (PassIntroduction::IsDue()) StartTask(PassIntroduction::Begin());
}

void BattlePassUiManager::OnClickCloseButton() {
  // Leaving is refused while the introduction points at things here or a level-up is still
  // playing.
  if (PassIntroduction::IsRunning() || IsPlayingLevelUpAnim()) return;
  BaseFunctionPopup::OnClickCloseButton();
}

void BattlePassUiManager::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  *openPopup = {};
  // The close button doesn't work during the introduction, so this ends it when the popup is
  // disabled in some other way.
  PassIntroduction::End();
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
  FirebaseHelper::Instance().LogEvent("close_battlePass");
}

// ---- what it shows

void BattlePassUiManager::BuildRows() {
  const auto row = engine::Blueprint::GetTemplate(levelRef.Key);
  for (int i = 0; i < BattlePassRewardTrackConfigTable::Instance().RewardTrackNum(); ++i) {
    engine::SceneObject& made = row->Copy(listContent.Get());
    made.Name = "LevelElement" + std::to_string(i);
    elements.push_back(made.Find<BattlePassElementControl>());
    // Levels count from 1, while elements and the object names count from 0. elements[i] therefore
    // belongs to track i, which the button lookups and LevelUp rely on.
    elements.back()->Init(i + 1);
  }
}

// The level that he works toward comes second, so that he sees what he has reached.
void BattlePassUiManager::ScrollTo(int track) {
  // The part of the content that doesn't fit into the view. If all of it fits there is nothing to
  // scroll, and the division below would have no meaning.
  const float hidden = scrollView->ContentSize().y - scrollView->ViewSize().y;
  if (hidden <= 0 || elements.empty()) return;
  const float rowHeight = scrollView->ContentSize().y / static_cast<float>(elements.size());
  const float above = rowHeight * static_cast<float>(std::max(0, track - 1));
  // Position 1 is the top and 0 the bottom. With 30 rows of height 100 and a view of 1000, hidden
  // is 2000; track 6 leaves 500 above, which gives 0.75. Track 29 would leave 2800, so it is
  // capped and gives 0.
  scrollView->SetPosition({0, 1 - std::min(1.0f, above / hidden)});
}

void BattlePassUiManager::RefreshInfo() {
  levelText->Text = std::to_string(Pass().CurrentRewardTrackIndex() + 1);
  const engine::TimeSpan left = Pass().RemainTimeSpan();
  TimeLeft::PutDays(*remainTimeText, left, "BattlePass_timeRemain");
  claimAllButton->Owner().SetActive(Pass().UnclaimedRewardNum() > 0 && !PassIntroduction::IsRunning());
  if (!PassIntroduction::IsRunning()) skipTutorialInfo->SetActive(false);  // it lies where that button comes

  const auto product = StoreBattlePassTable::Instance().CurrentBattlePassPremiumData();
  buyPremiumButton->SetActive(BattlePass::IsForSale());
  if (product) premiumPriceText->Text = product->IapPriceText();
}

float BattlePassUiManager::ShowMedals() {
  const int most = BattlePassRewardTrackConfigTable::Instance().MaxMedalNum();
  // Medals beyond the last level's requirement don't count here: 1250 of 1200 is shown as 1200 and
  // fills the bar exactly.
  const int medals = std::clamp(Saved::BattlePassTrackMedals(), 0, most);
  progressBarText->Text = engine::Format("{0:N0}/{1:N0}", medals, most);
  return static_cast<float>(medals) / static_cast<float>(most);
}

void BattlePassUiManager::Refresh() {
  RefreshInfo();
  // ShowMedals writes the text but only returns the share, so that FillMedals can move the bar
  // there gradually while this sets it at once.
  medalProgressMask->Value = ShowMedals();
  for (const auto& element : elements) element->Refresh();
}
void BattlePassUiManager::TryInvokeOnPannelRefresh() {
  if (!IsPlayingLevelUpAnim()) Refresh();
}

// ---- what can be pressed

void BattlePassUiManager::GetAllReward() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  // The event goes out only if something was claimed; the refresh follows either way.
  if (Pass().GetAllReward()) EventCenter::PostEvent<OnGetBattlePassReward>();
  TryInvokeOnPannelRefresh();
}

void BattlePassUiManager::OpeIapStorePopup() {
  if (PassIntroduction::IsRunning()) return;
  // The shop gets the guarded refresh as its callback, so coming back from it can't disturb a
  // running animation.
  BattlePass::OpenShop(engine::Callback<>::To<&BattlePassUiManager::TryInvokeOnPannelRefresh>(this));
}

void BattlePassUiManager::OnClickTutorialBtn() {
  UIManager::Instance()->OpenPopUp(PopUpType::BattlePassTutorial);
}

engine::Button* BattlePassUiManager::NextLevelButton() const {
  // At the maximum there is no level left to buy.
  if (Pass().isMaxLevel()) return nullptr;
  return elements[static_cast<size_t>(Pass().CurrentRewardTrackIndex())]->buyLevelButton.Get();
}
// The reached count is one more than the index of the last reached row: 3 levels lead to
// elements[2], and 0 levels to no button.
engine::Button* BattlePassUiManager::LastRewardButton() const {
  const int reached = ReachedLevel();
  return reached > 0 ? elements[static_cast<size_t>(reached - 1)]->reward_normal->claimBtn.Get() : nullptr;
}

// ---- a level was bought

void BattlePassUiManager::PlayLevelUpAnim(engine::Callback<> animOverCallBack) {
  // The handle is kept in levelUpTask_ because IsPlayingLevelUpAnim reads it.
  StartTask(levelUpTask_, LevelUp(std::move(animOverCallBack)));
}

engine::FrameTask BattlePassUiManager::FillMedals() {
  const float from = medalProgressMask->Value;
  // The text jumps to the new number here, and the bar follows. From 0.2 to 0.6 it stands at 0.4
  // after 0.2 seconds.
  const float to = ShowMedals();
  for (float timer = 0; timer < kSecondsToFillMedals; timer += engine::Time::Delta()) {
    medalProgressMask->Value = glm::mix(from, to, timer / kSecondsToFillMedals);
    co_await engine::NextFrame();
  }
  // The loop ends without drawing the full time, so the exact end value is set here.
  medalProgressMask->Value = to;
}

engine::FrameTask BattlePassUiManager::LevelUp(engine::Callback<> animOverCallBack) {
  // Taken before the first wait, so the animation stays with this level even if the pass moves on
  // meanwhile.
  const int reached = ReachedLevel();
  scrollView->SetEnabled(false);
  co_await engine::Seconds(kSecondsToLevelUp);
  // Not awaited: the medal bar fills alongside the row's animation.
  StartTask(FillMedals());
  // The bar that leads to the new level belongs to the row before it. With 3 levels reached,
  // elements[1] fills first and then elements[2] pops; the first level has no row before it and
  // only pops.
  if (reached > 1) co_await elements[static_cast<size_t>(reached - 2)]->FillBar();
  if (reached > 0) elements[static_cast<size_t>(reached - 1)]->PopNode();
  scrollView->SetEnabled(true);
  // Cleared before the callback, so that whatever it starts finds the popup ready to refresh and
  // close again.
  levelUpTask_ = {};
  Refresh();
  animOverCallBack();
}

// ---- the way to it

namespace {

// The menu entry stays hidden until the pass is unlocked, its manager is initialised and the
// server time is known.
bool IsPassThere() {
  return Saved::IsBattlepassUnlocked() && Pass().IsInit() &&
         framework::ServerTimeHelper::Instance().IsServerTimeSynced();
}
int RewardNum() {
  return Pass().UnclaimedRewardNum();
}
const MenuEntry passEntry{{.name = "BattlePass",
                           .opens = PopUpType::BattlePass,
                           .side = MenuButton::Side::Left,
                           .order = 10,
                           .isShown = &IsPassThere,
                           .giftNum = &RewardNum}};

}  // namespace

}  // namespace game

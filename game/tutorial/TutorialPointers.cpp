#include "game/tutorial/TutorialPointers.h"

#include "game/hud/SideMenu.h"
#include "game/hud/UIManager.h"
#include "game/pass/BattlePassManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/GameJoystick.h"
#include "game/start/LoadingScreen.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tutorial/TutorialGuideUI.h"

namespace game {
namespace {

using Saved = PlayerPrefsProperties;

const engine::Registered<TutorialPointers> registeredTutorialPointers;

constexpr int kMedalsToShow = 100;  // enough for the battle pass to have something to give

bool IsOnboardingOver() {
  return Saved::CurrentTutorialGuide() == TutorialGuideStep::Finished;
}

}  // namespace

bool TutorialPointers::IsTutorialUiNeeded() {
  return (!IsOnboardingOver() && EnableFeatureTable::EnableNewOnboradingToggle()) || Saved::IsFirstGacha() ||
         Saved::IsFirstEnterStore2() || Saved::PlayerStackUpgradeLevel() == 0 ||
         Saved::isFirstBattlepassSkip();
}

engine::FrameTask TutorialPointers::LoadTutorialUi() {
  isLoading = true;
  AddressableLoadManager::Instance().LoadSceneObject(
      tutorialUIRef,
      {this, [this](const engine::Template& guide) { Place(guide); }, [this] { isLoading = false; }});
  co_await engine::Until([this] { return !isLoading; });
}

void TutorialPointers::Place(const engine::Template& guide) {
  isLoading = false;
  engine::SceneObject& placed = guide->Copy(&Owner());
  tutorialGuideUI = placed.Find<TutorialGuideUI>();
  // What comes last is drawn over all others, and that must stay the loading screen.
  if (auto* screen = LoadingScreen::Instance()) placed.SetSiblingIndex(screen->Owner().SiblingIndex());
}

void TutorialPointers::ReleaseTutorialAssets() {
  if (!tutorialGuideUI || Saved::IsFirstGacha() || Saved::isFirstBattlepassSkip() ||
      Saved::IsFirstEnterStore2() || !IsOnboardingOver())
    return;
  tutorialGuideUI->Owner().Destroy();
  AddressableLoadManager::Instance().ReleaseSceneObject(tutorialUIRef);
}

bool TutorialPointers::ShowTutorialUI(engine::Button* button, TutorialArowUIPosition position,
                                      engine::Callback<> callback) {
  if (!tutorialGuideUI || !button) return false;
  tutorialGuideUI->Show(*button, position, std::move(callback));
  return true;
}

void TutorialPointers::ShowOverworldBackButtonTutorialArrow(bool isShown) {
  if (returnToStoreBtnTutorialArrow) returnToStoreBtnTutorialArrow->SetActive(isShown);
}

void TutorialPointers::ShowUpgradeTutorialButtonUI(bool isShown) {
  SideMenu& menu = *UIManager::Instance()->sideMenu;
  menu.ShowUpgradeButtonRedDot(isShown);
  menu.LockAllButton(isShown, PopUpType::Upgrade);
}

bool TutorialPointers::StartGachaTutorial() {
  return PointInMenu(UIManager::Instance()->sideMenu->iapBtn, TutorialArowUIPosition::RIGHT,
                     PopUpType::IapStore);
}

bool TutorialPointers::StartBattlePassTutorial() {
  const auto& button = UIManager::Instance()->sideMenu->battlePassBtn;
  if (!PointInMenu(button, TutorialArowUIPosition::LEFT, PopUpType::BattlePass)) return false;
  if (Saved::BattlePassTrackMedals() < kMedalsToShow)
    BattlePassManager::Instance().DebugSetMedal(kMedalsToShow);
  return true;
}

bool TutorialPointers::PointInMenu(const engine::Ref<engine::Button>& button, TutorialArowUIPosition position,
                                   PopUpType opens) {
  const auto setLocked = [opens](bool isLocked) {
    UIManager::Instance()->sideMenu->LockAllButton(isLocked, opens);
    GameJoystick::OnTutorialLockMovement(isLocked);
  };
  if (!ShowTutorialUI(button.Get(), position, {this, [setLocked] { setLocked(false); }})) return false;
  setLocked(true);
  return true;
}

void TutorialPointers::OnDestroyed() {
  GameJoystick::OnTutorialLockMovement(false);
}

}  // namespace game

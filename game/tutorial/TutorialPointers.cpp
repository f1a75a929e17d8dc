#include "game/tutorial/TutorialPointers.h"

#include "framework/EventCenter.h"
#include "game/gacha/GachaBox.h"
#include "game/gacha/GachaProperties.h"
#include "game/growth/GrowthProperties.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/PassEvents.h"
#include "game/pass/PassProperties.h"
#include "game/popups/BasePopup.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/LoadingScreen.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/tutorial/TutorialGuideUI.h"
#include "game/tutorial/TutorialProperties.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

const engine::Registered<TutorialPointers> registeredTutorialPointers;

constexpr int kMedalsToShow = 100;  // enough for the battle pass to have something to give

bool IsOnboardingOver() {
  return Saved::CurrentTutorialGuide() == TutorialGuideStep::Finished;
}

}  // namespace

bool TutorialPointers::IsTutorialUiNeeded() {
  return (!IsOnboardingOver() && EnableFeatureTable::EnableNewOnboardingToggle()) || Saved::IsFirstGacha() ||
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
}

bool TutorialPointers::ShowTutorialUI(engine::Button* button, TutorialArowUIPosition position,
                                      engine::Callback<> callback) {
  if (!tutorialGuideUI || !button) return false;
  tutorialGuideUI->Show(*button, position, std::move(callback));
  return true;
}

void TutorialPointers::CallToButton() {
  const TutorialPointers* pointers = Instance();
  if (pointers && pointers->tutorialGuideUI) pointers->tutorialGuideUI->CallToButton();
}

void TutorialPointers::ShowOverworldBackButtonTutorialArrow(bool isShown) {
  if (returnToStoreBtnTutorialArrow) returnToStoreBtnTutorialArrow->SetActive(isShown);
}

void TutorialPointers::ShowUpgradeTutorialButtonUI(bool isShown) {
  SideMenu::Instance()->LockAllButton(isShown, PopUpType::Upgrade);
}

bool TutorialPointers::StartGachaTutorial() {
  return PointInMenu(TutorialArowUIPosition::RIGHT, PopUpType::IapStore);
}

bool TutorialPointers::StartBattlePassTutorial() {
  if (!PointInMenu(TutorialArowUIPosition::LEFT, PopUpType::BattlePass)) return false;
  if (Saved::BattlePassTrackMedals() < kMedalsToShow)
    BattlePassManager::Instance().DebugSetMedal(kMedalsToShow);
  return true;
}

bool TutorialPointers::PointInMenu(TutorialArowUIPosition position, PopUpType opens) {
  SideMenu* menu = SideMenu::Instance();
  if (!menu || !menu->IsShown(opens)) return false;
  const auto setLocked = [opens](bool isLocked) {
    if (auto* locked = SideMenu::Instance()) locked->LockAllButton(isLocked, opens);
    GameJoystick::OnTutorialLockMovement(isLocked);
  };
  if (!ShowTutorialUI(menu->Find(opens), position, {this, [setLocked] { setLocked(false); }})) return false;
  setLocked(true);
  return true;
}

void TutorialPointers::OnCreated() {
  MonoInstance::OnCreated();
  framework::EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &TutorialPointers::OnLeaveOverworld>(this);
}

void TutorialPointers::OnDestroyed() {
  GameJoystick::OnTutorialLockMovement(false);
}

// ---- when the game offers it by itself

namespace {

// Nobody can press a button that his game hasn't got, or that an order lies before, and until he does all
// others are locked.
bool IsInReach(PopUpType opens) {
  SideMenu::Refresh();
  const SideMenu* menu = SideMenu::Instance();
  return menu && menu->IsShown(opens) && !BasePopup::IsAnyPopupOpened();
}

// The player has to press one button, and then sees its popup through. It may have been the last one.
engine::FrameTask UntilSeen(PopUpType type) {
  const SideMenu* menu = SideMenu::Instance();
  while (menu && menu->IsPointedAt(type)) co_await engine::NextFrame();
  co_await BasePopup::UntilClosed(type);
  if (auto* pointers = TutorialPointers::Instance()) pointers->ReleaseTutorialAssets();
}

// Whoever has seen the box and left it closed knows where it is; the shop's button goes on telling him that
// it is there. Who lets the game play by itself can't press that, and an event has a shop of its own.
bool IsGachaDue() {
  const MainPlayerController* player = MainPlayerController::Instance();
  return Saved::IsFirstGacha() && !Saved::WereBoxesSeen() && GameConfigTable::CanStartGachaTutorial() &&
         !SceneLoader::IsLiveEventLevel() && !(player && player->isAIEnable) &&
         GachaBox(GachaBoxType::VideoBox).IsOffered() && IsInReach(PopUpType::IapStore);
}
engine::FrameTask TeachGacha() {
  if (TutorialPointers::Instance()->StartGachaTutorial()) co_await UntilSeen(PopUpType::IapStore);
}
// Both arrows come last: they hold the player until he follows.
const Offer gachaAtArrival{OfferMoment::Arrival, 170, &IsGachaDue, &TeachGacha, Manner::Novelty};

bool IsBattlePassDue() {
  return Saved::isFirstBattlepassSkip() && Saved::IsDailyQuestUnlocked() &&
         GameConfigTable::CanStartBattlepassTutorial() && !SceneLoader::IsLiveEventLevel() &&
         IsInReach(PopUpType::BattlePass);
}
engine::FrameTask TeachBattlePass() {
  if (TutorialPointers::Instance()->StartBattlePassTutorial()) co_await UntilSeen(PopUpType::BattlePass);
}
const Offer battlePassAtArrival{OfferMoment::Arrival, 160, &IsBattlePassDue, &TeachBattlePass,
                                Manner::Novelty};

void PointAt(PointAtButtonEvent& event) {
  TutorialPointers* pointers = TutorialPointers::Instance();
  event.IsPointing =
      pointers && pointers->ShowTutorialUI(event.Button.Get(), TutorialArowUIPosition::TOP, event.OnPressed);
}
const framework::Hears<PointAtButtonEvent, &PointAt> pointsAtButtons;

}  // namespace

}  // namespace game

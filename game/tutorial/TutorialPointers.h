#pragma once

#include "engine/scene/Assets.h"
#include "engine/ui/Button.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/NoPopUp.h"
#include "game/terms/TutorialArowUIPosition.h"

namespace game {

class TutorialGuideUI;

// Points the player to the buttons that the tutorials are about.
class TutorialPointers : public MonoInstance<TutorialPointers> {
 public:
  engine::TemplateRef tutorialUIRef;
  engine::Ref<engine::SceneObject> returnToStoreBtnTutorialArrow;

  static auto Fields() {
    return engine::Fields<&TutorialPointers::tutorialUIRef,
                          &TutorialPointers::returnToStoreBtnTutorialArrow>();
  }

  // Before the first map, for a player who may still need it. Nothing is pointed at without it, and the
  // tutorials go on all the same.
  static bool IsTutorialUiNeeded();
  engine::FrameTask LoadTutorialUi();
  // Once the last tutorial that needs it is through.
  void ReleaseTutorialAssets();

  // False when there is nothing to point with, and no tutorial begins.
  bool ShowTutorialUI(engine::Button* button, TutorialArowUIPosition position,
                      engine::Callback<> callback = {});
  // Whoever tries to get past it sees the button hop.
  static void CallToButton();
  bool StartGachaTutorial();
  bool StartBattlePassTutorial();
  void StartUpgradeTutorial() {}  // begins when the player opens the upgrade panel
  void ShowUpgradeTutorialButtonUI(bool isShown);
  void ShowOverworldBackButtonTutorialArrow(bool isShown);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  // Nothing else can be done until that button of the menu is pressed.
  bool PointInMenu(TutorialArowUIPosition position, PopUpType opens);

  void Place(const engine::Template& guide);
  void OnLeaveOverworld() { ShowOverworldBackButtonTutorialArrow(false); }

  engine::Ref<TutorialGuideUI> tutorialGuideUI;
  bool isLoading = false;
};

}  // namespace game

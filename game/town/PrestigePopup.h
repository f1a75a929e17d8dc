#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/MapName.h"

namespace game {

class PrestigeLevelUpAnimation;

// Where the player begins a store anew, for a reward, once it has earned enough through its upgrades.
class PrestigePopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Image> storeImg;
  engine::Ref<engine::Label> hintText;
  engine::Ref<engine::Label> gemRewardText;
  engine::Ref<engine::Label> cashRewardText;
  engine::Ref<engine::SceneObject> progressObjRoot;
  engine::Ref<engine::Bar> progressBar;
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::Button> levelUpBtn;
  engine::Ref<engine::SceneObject> incomeRoot;  // with the reward
  engine::Ref<engine::SceneObject> closeBtn;

  // ---- what celebrates the new level, before everything else
  engine::Ref<engine::SceneObject> animBg;
  engine::Ref<PrestigeLevelUpAnimation> bgAnimator;
  engine::Ref<PrestigeLevelUpAnimation> rewardAnim;
  engine::Ref<engine::Image> celebratedImg;

  static engine::FieldList<PrestigePopup> Fields();
  static engine::HandlerList Handlers();

  static void Open(MapName store);

  using BasePopup::ShowPopUp;
  void ShowPopUp(MapName store);
  void OnClickLevelUpButton();
  void OnClickCollectButton();
  void OnClickCloseButton() override;
  bool LevelUpButtonInteractable() const { return levelUpBtn->CanBePressed(); }
  bool IsRewardWaiting() const { return isRewardWaiting; }

 private:
  void ShowLevelUpPanel();
  void ShowRewardPanel();
  float CalculateProgress() const;
  bool ResetStoreProgress() const;
  void Celebrate();
  void OnCelebrated();
  void ShowRewards();

  MapName currMap = MapName::None;
  int initGem = 0;
  int initMoney = 0;
  bool isRewardWaiting = false;  // it is the player's already, but the bars don't say so
};

}  // namespace game

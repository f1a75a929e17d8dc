#pragma once

#include <vector>

#include "engine/scene/Assets.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

class BattlePassElementControl;

// The season's levels with their rewards.
class BattlePassUiManager : public BaseFunctionPopup {
 public:
  engine::Ref<engine::SceneObject> listContent;
  engine::Ref<engine::ScrollView> scrollView;
  engine::TemplateRef levelRef;
  engine::Ref<engine::Bar> medalProgressMask;  // of the medals that the whole pass takes
  engine::Ref<engine::Label> progressBarText;
  engine::Ref<engine::Label> levelText;
  engine::Ref<engine::Label> remainTimeText;
  engine::Ref<engine::Button> claimAllButton;
  engine::Ref<engine::SceneObject> buyPremiumButton;
  engine::Ref<engine::Label> premiumPriceText;
  engine::Ref<engine::SceneObject> skipTutorialInfo;  // says that the first level is free

  static engine::FieldList<BattlePassUiManager> Fields();
  static engine::HandlerList Handlers();

  // None while it isn't open.
  static BattlePassUiManager* Instance();
  bool IsPlayingLevelUpAnim() const { return static_cast<bool>(levelUpTask_); }

  void GetAllReward();
  void OpeIapStorePopup();
  void OnClickTutorialBtn();
  // Shows everything as it is now, unless a level is being celebrated.
  void TryInvokeOnPannelRefresh();
  // The player has bought a level.
  void PlayLevelUpAnim(engine::Callback<> animOverCallBack);

  void OnClickCloseButton() override;
  void OnCreated() override;
  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // ---- what the introduction points at; none when there is no such level
  engine::Button* NextLevelButton() const;
  engine::Button* LastRewardButton() const;

 private:
  void BuildRows();
  void ScrollTo(int level);
  void RefreshInfo();
  float ShowMedals();  // what part they are of the whole way
  void Refresh();
  engine::FrameTask FillMedals();
  engine::FrameTask LevelUp(engine::Callback<> animOverCallBack);

  std::vector<engine::Ref<BattlePassElementControl>> elements;
  engine::TaskHandle levelUpTask_;
};

}  // namespace game

#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/pass/BattlePassCellStateController.h"

namespace game {

// A level of the pass: what it gives to everybody and what to those with the premium pass, the medals that it
// takes, and the way from it to the next one.
class BattlePassElementControl : public engine::Component {
 public:
  engine::Ref<BattlePassCellStateController> reward_normal;
  engine::Ref<BattlePassCellStateController> reward_premium;
  engine::Ref<engine::SceneObject> node;  // larger at the level that he is on
  engine::Ref<engine::Widget> nodeImg;
  engine::Ref<engine::Animator> nodeAnimator;
  engine::Ref<engine::Label> expText;  // the medals that it takes
  engine::Ref<engine::SceneObject> expBar;
  engine::Ref<engine::Bar> barMask;
  engine::Ref<engine::Button> buyLevelButton;
  engine::Ref<engine::Label> gemNeededText;
  engine::Ref<engine::SceneObject> freeTag;
  engine::Ref<engine::Label> neededText;  // how many medals are missing; a press on the node shows it

  static engine::FieldList<BattlePassElementControl> Fields();
  static engine::HandlerList Handlers();

  int level = 1;

  void Init(int levelFromOne);
  void Refresh();
  void ShowExpNeeded();
  void OnclickBuyRewardTrack();

  // ---- the way to the next level, when that was bought
  engine::FrameTask FillBar();
  void PopNode();

 private:
  bool isUnlocked() const { return expGap >= 0; }
  bool isCurrentLevel() const;
  bool isNextLevel() const;

  int expGap = 0;  // medals that the player has more than it takes
};

}  // namespace game

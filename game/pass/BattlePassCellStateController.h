#pragma once

#include <optional>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"

namespace game {

enum class BattlePassCellState { locked = 0, unlocked = 1, claimed = 2 };

// One reward of a level. A press claims all that can be had, or tells more about what can't be had yet.
class BattlePassCellStateController : public engine::Component {
 public:
  engine::Ref<engine::Widget> background;
  engine::Ref<engine::Image> rewardIcon;
  engine::Ref<engine::Label> rewardText;
  engine::Ref<engine::Button> claimBtn;
  engine::Ref<engine::SceneObject> claimableObj;  // seen while it can be claimed
  engine::Ref<engine::SceneObject> claimedIcon;
  engine::Ref<engine::SceneObject> lockedIcon;
  engine::Ref<engine::Label> buffTip;  // what the season makes better
  bool isPremium = false;

  static engine::FieldList<BattlePassCellStateController> Fields();
  static engine::HandlerList Handlers() {
    return engine::Handlers<&BattlePassCellStateController::OnClaimClicked>();
  }

  // Levels count from 1.
  void SetIndex(int level);
  // `gap` is how many medals the player has more than the level needs.
  void SetState(BattlePassCellState state, int gap);
  void OnClaimClicked();

 private:
  BattlePassRewardType Type() const;
  int Value() const;
  void SetContent();
  void OpenToolTip() const;
  void ShowBuffTip(const char* text) const;

  BattlePassCellState state = BattlePassCellState::locked;
  BattlePassRewardTrackConfigTable::Row rewardData;
  int expGap = 0;
  std::optional<engine::Color> plainTint_;
};

}  // namespace game

#pragma once

#include "engine/ui/Button.h"
#include "game/progression/upgrades/NodeUpgradeRow.h"

namespace game {

class RvButtonUI;

// The usual row for the upgrades of a node or of the player: a button for each track.
class UpgradePanelElement : public NodeUpgradeRow {
 public:
  // What shows and sells one of the tracks.
  struct Section {
    engine::Ref<engine::SceneObject> panel;             // all of it; hidden when there is no such track
    engine::Ref<engine::SceneObject> descriptionPanel;  // what is said of it once the row is unlocked
    engine::Ref<engine::Label> levelText;
    engine::Ref<engine::Button> normalButton;
    engine::Ref<engine::Label> currencyText;  // the price on that button
    engine::Ref<engine::SceneObject> moneyIcon;
    engine::Ref<engine::SceneObject> energyIcon;
    engine::Ref<RvButtonUI> rvButton;  // in place of the other one, for steps that cost a video

    static engine::FieldList<Section> Fields();
  };

  Section stack;
  Section speed;
  engine::Ref<engine::SceneObject> stackNormalRedDot;  // marks the button that the tutorial is about

  static engine::FieldList<UpgradePanelElement> Fields();
  static engine::HandlerList Handlers();

  void Init(const Data& data);
  engine::Button* StackNormalButton() const { return stack.normalButton.Get(); }
  void ShowTutorial();
  void CheckAffordable() override;

  void OnStackCurrencyButtonClick();
  void OnSpeedCurrencyButtonClick();
  void OnStackRvButtonClick();
  void OnSpeedRvButtonClick();
  void PressUpgrade(UpgradeTrack track) override;

  void OnEnabled() override;

 private:
  const Section& Of(UpgradeTrack track) const { return track == UpgradeTrack::Stack ? stack : speed; }
  void Refresh();
  void CheckButton(UpgradeTrack track);
  void Buy(UpgradeTrack track);
  void WatchVideo(UpgradeTrack track);
  void ShowUpgrade();
};

}  // namespace game

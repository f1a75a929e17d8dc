#pragma once

#include "engine/ui/Button.h"
#include "game/progression/upgrades/NodeUpgradeRow.h"
#include "game/terms/IAPLoggingState.h"

namespace game {

class RvButtonGroup;
struct RvPayment;

// The row for stores where a video and what pays instead of it have buttons of their own: one set of buttons,
// and a tab for each track.
class UpgradePanelElementV2 : public NodeUpgradeRow {
 public:
  struct UpgradeTab {
    engine::Ref<engine::SceneObject> obj;
    engine::Ref<engine::Label> text;
    engine::Ref<engine::SceneObject> next;  // an arrow and the next level
    engine::Ref<engine::Label> nextLevelText;
    engine::Ref<engine::SceneObject> selectObj;

    static engine::FieldList<UpgradeTab> Fields();
  };

  UpgradeTab stackUpgradeTab;
  UpgradeTab speedUpgradeTab;
  engine::Ref<engine::Button> currencyButton;
  engine::Ref<engine::Label> currencyText;
  engine::Ref<engine::SceneObject> moneyIcon;
  engine::Ref<engine::SceneObject> tutorialRedDot;
  engine::Ref<RvButtonGroup> rvButtonGroup;

  static engine::FieldList<UpgradePanelElementV2> Fields();
  static engine::HandlerList Handlers();

  void Init(const Data& data);
  void ShowTutorial();
  void SelectStackTab() { Select(UpgradeTrack::Stack); }
  void SelectSpeedTab() { Select(UpgradeTrack::Speed); }

  void OnClickCurrencyButton();
  void BuyInstead(RvPayment payment);
  void PressUpgrade(UpgradeTrack track) override;
  void CheckAffordable() override;

  void OnCreated() override;

 private:
  const UpgradeTab& Of(UpgradeTrack track) const {
    return track == UpgradeTrack::Stack ? stackUpgradeTab : speedUpgradeTab;
  }
  void Select(UpgradeTrack track);
  void ShowTab(UpgradeTrack track);
  void ShowButtons();
  void BuyForVideo();
  void BuyWith(CurrencyType currency, int price);
  bool FinishUpgrade(const Purchase& step);

  UpgradeTrack selected_ = UpgradeTrack::Stack;
};

}  // namespace game

#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace game {

// What the store of the event has earned, among the player's other stores.
class LEIdleIncomepanelElement : public engine::Component {
 public:
  engine::Ref<engine::Label> storeNameText;
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::SceneObject> awaitPanel;  // it has only begun to earn
  engine::Ref<engine::Label> availableTimerText;
  engine::Ref<engine::Label> currentCashText;
  engine::Ref<engine::Bar> loadingBar;
  engine::Ref<engine::SceneObject> claimPanel;
  engine::Ref<engine::SceneObject> redDotObj;  // it holds all it can
  engine::Ref<engine::Label> maxCashText;
  engine::Ref<engine::SceneObject> noProgressPanel;  // nothing is bought there yet

  static engine::FieldList<LEIdleIncomepanelElement> Fields();
  static engine::HandlerList Handlers();

  void UpdateUi();
  void OnClickClaimButton();
  void OnClickRvClaimButton();

  void OnEnabled() override;

 private:
  bool isPaying_ = false;
};

}  // namespace game

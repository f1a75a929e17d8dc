#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/terms/MapName.h"

namespace game {

struct OnCollectIdleIncome;

// What one store has earned, with the buttons that collect it.
class IdleIncomePanelElement : public engine::Component {
 public:
  engine::Ref<engine::Image> storeImage;
  engine::Ref<engine::Label> storeNameText;
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::SceneObject> awaitPanel;  // it has only begun to earn
  engine::Ref<engine::Label> availableTimerText;
  engine::Ref<engine::Label> currentCashText;
  engine::Ref<engine::Bar> loadingBar;
  engine::Ref<engine::SceneObject> claimPanel;
  engine::Ref<engine::Label> maxCashText;
  engine::Ref<engine::SceneObject> LockedPanel;
  engine::Ref<engine::Label> lockedHintText;
  engine::Ref<engine::SceneObject> noProgressPanel;  // nothing is bought there yet

  static engine::FieldList<IdleIncomePanelElement> Fields();
  static engine::HandlerList Handlers();

  void Init(MapName map);
  void UpdateUi();
  void OnClickClaimButton();
  void OnClickRvClaimButton();

 private:
  void ShowLocked();
  void ShowIncome();
  void OnVideoEnded(bool isEarned);
  void OnCollected(OnCollectIdleIncome& event);

  MapName mapName = MapName::None;
};

}  // namespace game

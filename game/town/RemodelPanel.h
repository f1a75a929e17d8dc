#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/MapName.h"

namespace game {

class StoreStars;

// Where a complete store is built anew: what the player gets for it, and then the handing over.
class RemodelPanel : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> storeName;
  engine::Ref<engine::Image> storeIcon;
  engine::Ref<StoreStars> starSet;
  engine::Ref<engine::Label> rewardGem;
  engine::Ref<engine::Label> rewardCash;
  engine::Ref<engine::Label> beforeMaxCash;
  engine::Ref<engine::Label> afterMaxCash;
  engine::Ref<engine::Bar> progressInBar;
  engine::Ref<engine::Label> storeProgress;
  engine::Ref<engine::SceneObject> remodelPanel;
  engine::Ref<engine::Button> remodelBtn;
  engine::Ref<engine::SceneObject> completePanel;
  engine::Ref<engine::Button> claimBtn;

  static engine::FieldList<RemodelPanel> Fields();
  static engine::HandlerList Handlers();

  void onRemodelStoreClick();
  void OnCollectRewardClick();
  void OnClickCloseButton() override;

  void OnCreated() override;

 private:
  void Init();
  void ShowRewards();

  MapName mapName = MapName::None;
  int rewardGemAmount = 0;
  int rewardCashAmount = 0;
  int gemsBefore = 0;
  int cashBefore = 0;
  bool isRewardWaiting = false;  // it is the player's already, but the bars don't say so
};

}  // namespace game

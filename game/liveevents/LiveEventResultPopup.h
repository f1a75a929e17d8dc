#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/liveevents/LiveEventBasePopup.h"
#include "game/liveevents/LiveEventResult.h"

namespace game {

// Tells the player how he did in a live event, and what he has got for it.
class LiveEventResultPopup : public LiveEventBasePopup {
 public:
  engine::Ref<engine::Label> rankingText;
  engine::Ref<engine::SceneObject> rewards;  // around the four below
  engine::Ref<engine::SceneObject> outfitObj;
  engine::Ref<engine::Image> outfitRewardIcon;
  engine::Ref<engine::SceneObject> headObj;
  engine::Ref<engine::Image> headRewardIcon;
  engine::Ref<engine::SceneObject> gemRewardObj;
  engine::Ref<engine::Label> gemRewardText;
  engine::Ref<engine::SceneObject> moneyRewardObj;
  engine::Ref<engine::Label> moneyRewardText;

  static engine::FieldList<LiveEventResultPopup> Fields();

  using BasePopup::ShowPopUp;
  void ShowPopUp(const LiveEventResult& result, engine::Callback<> onShow, engine::Callback<> onClose);
  // What he has got flies into its bars.
  void OnClickCloseButton() override;

 private:
  void DisplayResults();

  LiveEventResult result_;
  bool isCollected_ = false;
};

}  // namespace game

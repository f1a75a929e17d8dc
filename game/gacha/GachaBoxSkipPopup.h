#pragma once

#include "engine/ui/Bar.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// Opens the video box before its time: for a ticket, which stands for a video, or for gems.
class GachaBoxSkipPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> contentText;
  engine::Ref<engine::Label> remainTimeText;
  engine::Ref<engine::Label> remainCountText;
  engine::Ref<engine::Button> rvButton;
  engine::Ref<GemPurchaseButton> gemButton;

  static engine::FieldList<GachaBoxSkipPopup> Fields();
  static engine::HandlerList Handlers();

  void OnClickRvSkipBtn();
  void OnClickRvSkipByGemBtn();

  void OnStart() override;

 private:
  engine::FrameTask Watch();
};

}  // namespace game

#pragma once

#include "engine/ui/Bar.h"
#include "game/ads/RvButtonGroup.h"
#include "game/gacha/GachaBox.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Opens the video box before its time: for a ticket, which stands for a video, or for gems.
class GachaBoxSkipPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> contentText;
  engine::Ref<engine::Label> remainTimeText;
  engine::Ref<engine::Bar> progressBar;
  engine::Ref<engine::Label> remainCountText;
  engine::Ref<RvButtonGroup> rvButtonGroup;

  static engine::FieldList<GachaBoxSkipPopup> Fields();

  void OnStart() override;

 private:
  void Open(RvPayment payment);
  engine::FrameTask Watch();
};

}  // namespace game

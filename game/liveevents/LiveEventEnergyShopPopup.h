#pragma once

#include "engine/base/DateTime.h"
#include "engine/ui/Label.h"
#include "game/liveevents/LiveEventBasePopup.h"

namespace game {

// Gives energy: some for a video, now and then, and more for money of this world.
class LiveEventEnergyShopPopup : public LiveEventBasePopup {
 public:
  engine::Ref<engine::SceneObject> rvBtn;
  engine::Ref<engine::SceneObject> rvWaitingBtn;  // in its place until there is another one
  engine::Ref<engine::Label> timerText;           // until when
  engine::Ref<engine::Label> rvAmountText;
  engine::Ref<engine::Label> iapAmountText;
  engine::Ref<engine::Label> iapPriceText;

  static engine::FieldList<LiveEventEnergyShopPopup> Fields();
  static engine::HandlerList Handlers();

  void OnRvBtnClick();
  void OnIapBtnClick();
  void OnEnabled() override;

 private:
  engine::FrameTask C_UIUpdate();
  void UpdateRVBtn();

  bool isPaying_ = false;
};

}  // namespace game

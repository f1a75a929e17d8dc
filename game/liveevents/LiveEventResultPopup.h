#pragma once

#include "game/liveevents/LiveEventResult.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Tells the player how he did in a live event.
class LiveEventResultPopup : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(const LiveEventResult& /*result*/, engine::Callback<> onShow, engine::Callback<> onClose) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game

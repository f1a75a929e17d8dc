#pragma once

#include "game/events/LiveEventResult.h"
#include "game/ui/BaseFunctionPopup.h"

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

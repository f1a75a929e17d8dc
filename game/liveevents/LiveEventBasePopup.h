#pragma once

#include "game/liveevents/LiveEventManager.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// A popup that an event brings along. It doesn't come from the PopupPool; LiveEventManager shows it.
class LiveEventBasePopup : public BaseFunctionPopup {
 public:
  static auto Fields() { return BaseFunctionPopup::Fields() + engine::NoFields<LiveEventBasePopup>(); }
  static engine::HandlerList Handlers() { return BaseFunctionPopup::Handlers(); }

  void ReturnPopupToPool() override { Owner().Destroy(); }
};

}  // namespace game

#pragma once

#include "game/liveevents/LiveEventBasePopup.h"

namespace game {

// How the event's store is played.
class LiveEventUITutorialPopup : public LiveEventBasePopup {
 public:
  static auto Fields() { return LiveEventBasePopup::Fields() + engine::NoFields<LiveEventUITutorialPopup>(); }

 protected:
  std::string LogSource() const override { return "live_event_pop_up"; }
};

}  // namespace game

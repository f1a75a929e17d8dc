#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Notices when an offer of the shop is over, and tells the others each second that it has less time.
class TimerManager : public MonoSingleton<TimerManager> {
 public:
  static engine::FieldList<TimerManager> Fields() { return {}; }

  void OnStarterPackUnlock();

  void OnEnabled() override;

 private:
  engine::FrameTask Watch();

  engine::TaskHandle watching_;
};

}  // namespace game

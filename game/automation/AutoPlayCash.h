#pragma once

#include "engine/base/Object.h"
#include "engine/scene/FrameTask.h"

namespace game {

class AtmAds;
class AutoPlayWalk;
class MoneyGroup;
class UnlockObject;

// Serves those who pay, for the bot, and picks up what they paid.
class AutoPlayCash {
 public:
  explicit AutoPlayCash(AutoPlayWalk& walk) : walk_(walk) {}

  // What lies on all tables is enough for something new, together with what the player has.
  static bool LiesPriceOfPad();
  // Someone is to be served, or there is money worth a walk.
  bool HasWork();
  // Nothing else is to be done, so that any money on a table will do.
  bool SetRegisterWithMoney();

  engine::FrameTask CheckForCash();

 private:
  bool SetTargetRegister();
  // A cash machine that is ready, where he shall use them.
  const AtmAds* FindReadyAtm() const;
  engine::FrameTask WaitAtmRvMoney(engine::Ref<const AtmAds> machine);
  // Until nobody waits to be served there.
  template <class Station>
  engine::FrameTask WaitRegister(engine::Ref<Station> station);
  engine::FrameTask WaitReceiveMoney(engine::Ref<MoneyGroup> money);

  AutoPlayWalk& walk_;
  engine::Ref<UnlockObject> targetRegister;  // or a counter
  double nextAtmTime_ = 0;
};

}  // namespace game

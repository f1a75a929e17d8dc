#pragma once

#include "framework/Singleton.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/liveevents/LiveEventResult.h"

namespace game {

// What the player gets for his rank once an event is over. He gets it once, and it is asked for until
// somebody knows his rank.
class LiveEventRewards : public framework::Singleton<LiveEventRewards> {
 public:
  // The last event that is over, in which he earned something, and whose result he hasn't had. Others may
  // have come and gone since.
  static LiveEventManager::Event FindUnpaid();
  bool IsDue() const;
  // Pays and shows it as soon as the rank is known.
  void Claim();
  // From then on until that is done, or has failed.
  bool IsClaiming() const { return isClaiming_; }

 private:
  void OnRank(const LiveEventManager::Event& event, int rank);
  static LiveEventResult Pay(const LiveEventData& event, int rank);

  bool isClaiming_ = false;
};

}  // namespace game

#pragma once

#include "engine/base/Answer.h"

namespace game {

struct LiveEventData;

// How the player did in an event that is over. The rankings know it, and their room registers, once, how they
// are asked:
//
//   const FinalRank::Registered registeredRank(&AskForFinalRank);
class FinalRank {
 public:
  static constexpr int kNone = -1;  // he isn't among those who are ranked

  // Gives his rank, from 1, or kNone. Fails when nobody can tell now, and then he'll ask again another time.
  using Ask = void (*)(const LiveEventData& event, const engine::Answer<int>& answer);

  class Registered {
   public:
    explicit Registered(Ask ask) { source = ask; }
  };

  static void Download(const LiveEventData& event, const engine::Answer<int>& answer) {
    source ? source(event, answer) : answer.Fail();
  }

 private:
  static inline Ask source = nullptr;
};

}  // namespace game

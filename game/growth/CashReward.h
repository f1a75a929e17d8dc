#pragma once

#include "game/terms/MapName.h"

namespace game {

// What rewards in cash come to. Tables and settings have them as they are in the first store; prices grow
// from store to store, and by StoreConfig so does every reward.
class CashReward {
 public:
  // As it is shown and given to this player now. It goes by the newest store that he has been in, wherever
  // he is: there is one purse, and that is where he spends it.
  static int Worth(int inFirstStore);
  // For what is to be earned in that one store.
  static int WorthIn(MapName store, int inFirstStore);
  // For what comes while he builds: it begins with what it was worth in the store before, and grows with the
  // new one, or a single reward would buy half of its things at once.
  static int WorthSoFar(int inFirstStore);

  // What the enlargements of the current store add to a reward, each as much as is said for a store with a
  // single one or with more. Those of others don't count, or the last store would have it twice.
  static int OfExpansions(int forSingle, int forOthers);
};

}  // namespace game

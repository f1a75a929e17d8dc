#pragma once

namespace game {

// How the player did in a live event, and what he got for it.
struct LiveEventResult {
  int rank = 0;
  int outfitId = 0;
  int headId = 0;
  int gemReward = 0;
  int moneyReward = 0;
};

}  // namespace game

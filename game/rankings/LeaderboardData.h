#pragma once

#include <string>

namespace game {

// A row of a leaderboard as it is shown.
struct LeaderboardData {
  std::string udid;  // of the player's device
  int rank = 0;      // from 1; 0 and less for none
  int score = 0;
  std::string playerName;
  int hatId = 0;
  int outfitId = 0;
};

}  // namespace game

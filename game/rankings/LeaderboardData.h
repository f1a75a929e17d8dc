#pragma once

#include <string>

namespace game {

struct LeaderboardDataEntry;

// A row of a leaderboard as it is shown.
struct LeaderboardData {
  std::string udid;  // of the player's device, or what stands for it
  int rank = 0;      // from 1; 0 and less for none
  int score = 0;
  std::string playerName;
  int hatId = 0;
  int outfitId = 0;

  // Whatever the row says, it can be shown: clothes that nobody knows are left off.
  static LeaderboardData Of(const LeaderboardDataEntry& entry, int rank);
};

}  // namespace game

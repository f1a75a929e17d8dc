#pragma once

#include "game/rankings/LeaderboardDataEntry.h"

namespace game {

// The player himself among the rows of the game's own boards.
class PlayerRow {
 public:
  static constexpr int NOT_ON_LEADERBOARD_RANK = -1;

  // As it would be on that board now.
  static LeaderboardDataEntry Create(int stageNumber, int64_t score);
  // Whether a row with that "udid" is his. Rows tell a digest of the device's id, for with the id itself
  // anybody could log in as its player; those that older versions have sent hold it still.
  static bool IsOwn(std::string_view udid);
  // Puts his row where it belongs among rows by decreasing score, in place of the one that the backend sent,
  // and gives his rank, counted from 1. He stands before others with as much. Far below a long list he gets
  // none.
  static int PlaceIn(LeaderboardDataList& list, LeaderboardDataEntry own);
};

}  // namespace game

#pragma once

#include <string>

namespace game {

class LeaderboardScoreStringGenerator {
 public:
  // What that is an hour: "99999", "123.46K", "1.5M".
  static std::string GenerateLeaderboardScoreString(int score);
  static int PerHour(int score);
  // "500+" from there on, "-" for none.
  static std::string GenerateRankString(int rank);
};

}  // namespace game

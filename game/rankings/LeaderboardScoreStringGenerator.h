#pragma once

#include <string>

namespace game {

class LeaderboardScoreStringGenerator {
 public:
  // What that is an hour.
  static std::string GenerateLeaderboardScoreString(int score) { return Shorten(PerHour(score)); }
  static int PerHour(int score);
  // "99,999", "123.46K", "1.5M"
  static std::string Shorten(int value);
  // "500+" from there on, "-" for none.
  static std::string GenerateRankString(int rank);
};

}  // namespace game

/*
 * Turns scores and ranks into the short texts that the rankings show.
 */
#include "game/rankings/LeaderboardScoreStringGenerator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "game/tables/GameConfigTable.h"

namespace game {

int LeaderboardScoreStringGenerator::PerHour(int score) {
  // At least 1, so that the division below can't be by zero.
  const int fullAfter = std::max(GameConfigTable::CollectChargingTime(), 1);
  // With a charging time of 120, a score of 600 gives 600 * 60 / 120 = 300.
  const float perHour = std::nearbyint(static_cast<float>(score) * 60 / static_cast<float>(fullAfter));
  // Clamped as a double, because a float can't hold INT32_MAX exactly and casting a value beyond
  // the range of int is undefined.
  return static_cast<int>(std::clamp<double>(perHour, INT32_MIN, INT32_MAX));
}

std::string LeaderboardScoreStringGenerator::Shorten(int value) {
  const auto scaled = [value](float part, const char* unit) {
    return engine::Format("{0:0.##}{1}", static_cast<float>(value) * part, unit);
  };
  if (value >= 1'000'000'000) return scaled(0.000000001f, "B");
  if (value >= 1'000'000) return scaled(0.000001f, "M");
  if (value >= 100'000) return scaled(0.001f, "K");
  return engine::Format("{0:N0}", value);
}

std::string LeaderboardScoreStringGenerator::GenerateRankString(int rank) {
  return rank >= 500 ? "500+" : rank < 1 ? "-" : std::to_string(rank);
}

}  // namespace game

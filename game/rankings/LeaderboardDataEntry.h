#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace game {

// A row of a leaderboard as the backend keeps it.
struct LeaderboardDataEntry {
  int stageNum = 0;  // the board that it belongs to
  std::string name;
  int64_t score = 0;
  std::string scoreDate;  // as the backend wrote it
  std::optional<engine::Value::Map> metaData;

  // What the row says of its player beyond that; empty when it doesn't.
  std::string GetMetaData(std::string_view key) const;
  std::string Format(std::string_view = {}) const;
};

struct LeaderboardDataList {
  std::vector<LeaderboardDataEntry> dataList;

  // Another list. Who has as much as another stays behind him.
  LeaderboardDataList Ascending() const;
  LeaderboardDataList Descending() const;
};

}  // namespace game

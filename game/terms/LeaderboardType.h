#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class LeaderboardType {
  Daily = 0,
  Weekly = 1,
  AllTime = 2,
};

}  // namespace game

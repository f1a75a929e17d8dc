#pragma once

#include <memory>

#include "game/terms/GachaBoxType.h"

namespace game {

struct GachaData;

// What was in a box of the battle pass. The player has it already.
struct BattlepassBoxReward {
  GachaBoxType boxType{};
  std::shared_ptr<const GachaData> rewardData;
  bool isDuplicated = false;
};

}  // namespace game

#pragma once

#include <memory>
#include <vector>

#include "game/terms/GachaBoxType.h"

namespace game {

struct GachaData;

// What was in a box of the battle pass. The player has it already.
struct BattlepassBoxReward {
  GachaBoxType boxType{};
  std::shared_ptr<const GachaData> rewardData;
  bool isDuplicated = false;

  // Gives it to him; what he owns already becomes tokens.
  static BattlepassBoxReward Give(GachaBoxType box, std::shared_ptr<const GachaData> item);
  // Draws from that many boxes.
  static std::vector<BattlepassBoxReward> Open(GachaBoxType box, int num);
};

}  // namespace game

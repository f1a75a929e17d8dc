#include "game/pass/BattlePassRewardTrackConfigTable.h"

namespace game {

BattlePassRewardTrackConfigTable::Row BattlePassRewardTrackConfigTable::GetRewardTrack(int index) const {
  return index >= 0 && index < RewardTrackNum() ? DataList()[index] : nullptr;
}

int BattlePassRewardTrackConfigTable::GetPremiumRewardValueAmount(BattlePassRewardType rewardType) const {
  int amount = 0;
  for (const Row& row : DataList()) {
    if (row->PremiumRewardType == rewardType) amount += row->PremiumRewardValue;
  }
  return amount;
}

}  // namespace game

#include "game/pass/BattlePassRewardTrackConfigTable.h"

#include "game/growth/CashReward.h"

namespace game {

BattlePassRewardTrack::Reward BattlePassRewardTrack::Of(bool isPremium) const {
  const BattlePassRewardType type = isPremium ? PremiumRewardType : F2PRewardType;
  const int value = isPremium ? PremiumRewardValue : F2PRewardValue;
  if (type != BattlePassRewardType::CASH) return {type, value};
  return {type, isPremium ? CashReward::Worth(value) : CashReward::WorthSoFar(value)};
}

BattlePassRewardTrackConfigTable::Row BattlePassRewardTrackConfigTable::GetRewardTrack(int index) const {
  return index >= 0 && index < RewardTrackNum() ? DataList()[index] : nullptr;
}

int BattlePassRewardTrackConfigTable::GetPremiumRewardValueAmount(BattlePassRewardType rewardType) const {
  int amount = 0;
  for (const Row& row : DataList()) {
    if (row->PremiumRewardType == rewardType) amount += row->Of(true).value;
  }
  return amount;
}

}  // namespace game

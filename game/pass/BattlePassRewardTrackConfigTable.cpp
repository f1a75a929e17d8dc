/*
 * Turns the rows of the reward track table into what the player actually receives. Of picks the
 * free or premium column and adjusts its value by type; the table's lookups and totals build on
 * that.
 */
#include "game/pass/BattlePassRewardTrackConfigTable.h"

#include <algorithm>

#include "game/growth/CashReward.h"
#include "game/save/Purse.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

constexpr int kMostBoxes = 20;  // he looks into each

bool IsKnown(BattlePassRewardType type, int value) {
  switch (type) {
    case BattlePassRewardType::HEAD: return WardrobeItem{CustomizeType::Hat, value}.IsKnown();
    case BattlePassRewardType::OUTFIT: return WardrobeItem{CustomizeType::Outfit, value}.IsKnown();
    case BattlePassRewardType::PET: return WardrobeItem{CustomizeType::Pet, value}.IsKnown();
    default: return true;
  }
}

}  // namespace

BattlePassRewardTrack::Reward BattlePassRewardTrack::Of(bool isPremium) const {
  const BattlePassRewardType type = isPremium ? PremiumRewardType : F2PRewardType;
  const int value = isPremium ? PremiumRewardValue : F2PRewardValue;
  // An unknown item becomes NONE with value 0, so callers need no check of their own.
  if (!IsKnown(type, value)) return {};
  if (type == BattlePassRewardType::OUTFIT_BOX || type == BattlePassRewardType::PET_BOX) {
    // A row with 25 boxes gives 20.
    return {type, std::min(value, kMostBoxes)};
  }
  if (type != BattlePassRewardType::CASH) return {type, value};
  return {type, isPremium ? CashReward::Worth(value) : CashReward::WorthSoFar(value)};
}

BattlePassRewardTrackConfigTable::Row BattlePassRewardTrackConfigTable::GetRewardTrack(int index) const {
  return index >= 0 && index < RewardTrackNum() ? DataList()[index] : nullptr;
}

int BattlePassRewardTrackConfigTable::GetPremiumRewardValueAmount(BattlePassRewardType rewardType) const {
  int amount = 0;
  for (const Row& row : DataList()) {
    // The row's own type is compared, but the value comes from Of: boxes count as capped, cash as
    // converted, and an unknown item adds 0.
    if (row->PremiumRewardType == rewardType) amount = AddWithin(0, amount, row->Of(true).value);
  }
  return amount;
}

}  // namespace game

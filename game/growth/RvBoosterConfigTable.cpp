#include "game/growth/RvBoosterConfigTable.h"

#include "framework/StringApi.h"
#include "game/growth/CashReward.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/Amount.h"

namespace game {

void RvBoosterConfigTable::Parse() {
  ValueTable::Parse();
  ReadBoostTypes();
}

void RvBoosterConfigTable::OnFlightUpdate() {
  ValueTable::Parse();
  if (EnableFeatureTable::MayStillChange()) ReadBoostTypes();
}

void RvBoosterConfigTable::ReadBoostTypes() {
  if (!Reader().TableData()) return;
  rvBoostTypes_.clear();
  if (EnableTypes().empty()) return;
  try {
    rvBoostTypes_ = framework::StringApi::SplitToList<RvBoosterType>(EnableTypes(), ',');
  } catch (const engine::ConversionError& failure) {
    Reader().LogError(EnableTypes.key, failure.what());
  }
  const Limits boosts = Between(0, static_cast<int>(RvBoosterType::INVALID) - 1);
  std::erase_if(rvBoostTypes_, [&](RvBoosterType type) {
    if (boosts.Allow(type)) return false;
    Reader().LogError(EnableTypes.key, boosts.Refusal(type));
    return true;
  });
}

int RvBoosterConfigTable::GetRewardMoney() {
  if (!EnableFeatureTable::EnableNewRvCashRule()) return CashReward::Worth(RewardMoney());
  const double more =
      CashReward::OfExpansions(RvMoneyIncrementSingleExpansionStore(), RvMoneyIncrementTwoExpansionStore());
  return CashReward::Worth(ToAmount(more + RvStartMoney()));
}

}  // namespace game

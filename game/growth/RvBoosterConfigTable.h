#pragma once

#include <vector>

#include "game/tables/ValueTable.h"
#include "game/terms/RvBoosterType.h"

namespace game {

template <class Table>
struct RvBoosterValues {
  using Int = const Setting<Table, int>;
  using Float = const Setting<Table, float>;

  // ---- how long a boost lasts, in seconds
  static inline Int MovementSpeedTime{"MovementSpeedTime", 300, kCounts};
  static inline Int MoneyEarnedFromSaleTime{"MoneyEarnedFromSaleTime", 180, kCounts};
  static inline Int WorkerSpeedTime{"WorkerSpeedTime", 300, kCounts};
  static inline Int ExtraCustomersTime{"ExtraCustomersTime", 300, kCounts};

  // ---- how many times as much it gives
  static inline Float MovementSpeedMultiplier{"MovementSpeedMultiplier", 2, Between(0.1, 100)};
  static inline Float MoneyEarnedBoost{"MoneyEarnedBoost", 2, Between(0.1, 100)};
  static inline Float WorkerSpeedBoost{"WorkerSpeedBoost", 2, Between(0.1, 100)};
  static inline Float ExtraCustomerBoost{"ExtraCustomerBoost", 2, Between(0.1, 100)};
  static inline Float GlobalMovementSpeedMultiplier{"GlobalMovementSpeedMultiplier", 1.5f, Between(0.1, 100)};

  // ---- boosts that lie about in the store
  static inline Int MaxBoosts{"MaxBoosts", 3, Between(0, 100)};
  static inline Int BoostCost{"BoostCost", 3, kPrices};  // in tickets or gems, instead of a video
  static inline Float SpawnTimer{"SpawnTimer", 20, AtLeast(1)};
  static inline Float InStoreDuration{"InStoreDuration", 60, AtLeast(1)};
  static inline Float BoostCooldown{"BoostCooldown", 60, kCounts};

  // ---- a shelf that is filled at once
  static inline Int OverstockBoostTime{"OverstockBoostTime", 300, kCounts};
  static inline Int OverstockBoostCustomerNum{"OverstockBoostCustomerNum", 2, Between(0, 100)};
  static inline Int OverstockBoostShowTime{"OverstockBoostShowTime", 60, kCounts};

  // ---- money
  static inline Int RewardMoney{"RewardMoney", 300, kCounts};
  static inline Int RvStartMoney{"RvStartMoney", 50, kCounts};
  static inline Int RvMoneyIncrementSingleExpansionStore{"RvMoneyIncrementSingleExpansionStore", 100,
                                                         kCounts};
  static inline Int RvMoneyIncrementTwoExpansionStore{"RvMoneyIncrementTwoExpansionStore", 75, kCounts};

  static inline const Setting<Table, std::string> EnableTypes{"EnableTypes", ""};
};

// What rewarded videos give.
class RvBoosterConfigTable : public ValueTable<RvBoosterConfigTable>,
                             public RvBoosterValues<RvBoosterConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::RV_BOOSTER_CONFIG;

  void Parse() override;

  // The boosts that are offered. Once the game has started, updates don't change them.
  const std::vector<RvBoosterType>& RvBoostTypes() const { return rvBoostTypes_; }
  // More in a larger store, where the newer rule is on.
  static int GetRewardMoney();

 protected:
  void OnFlightUpdate() override;

 private:
  void ReadBoostTypes();

  std::vector<RvBoosterType> rvBoostTypes_;
};

}  // namespace game

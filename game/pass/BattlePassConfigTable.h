#pragma once

#include "engine/base/DateTime.h"
#include "game/tables/ValueTable.h"
#include "game/terms/BattlePassIncrementType.h"
#include "game/terms/Difficulty.h"

namespace game {

template <class Table>
struct BattlePassValues {
  using Int = const Setting<Table, int>;

  static inline Int ResetDayInterval{"resetDayInterval", 30, Between(1, 3650)};  // a season's length
  static inline Int RewardTrackGemPrice{"rewardTrackGemPrice", 50, kPrices};
  static inline const Setting<Table, float, int> TotalGemValue{"totalGemValue", 6775, kCounts};

  // ---- medals
  static inline Int MedalsPerNode{"medalsPerNode", 5, kCounts};
  static inline Int MedalsPerPickup{"medalsPerPickup", 3, kCounts};
  static inline Int MedalsPerWorker{"medalsPerWorker", 10, kCounts};
  static inline Int MedalsPerStore{"medalsPerStore", 25, kCounts};
  static inline Int EasyQuestReward{"EasyQuestReward", 20, kCounts};
  static inline Int MediumQuestReward{"MediumQuestReward", 40, kCounts};
  static inline Int HardQuestReward{"HardQuestReward", 60, kCounts};

 protected:
  static inline Int MovementSpeedPercentage{"movementSpeedPercentage", 15, Between(0, 1000)};
  static inline const Setting<Table, std::string> StartDate{"battlePassStartDate", ""};
};

// Seasons of rewards for medals. They follow one another from the start date on.
class BattlePassConfigTable : public ValueTable<BattlePassConfigTable>,
                              public BattlePassValues<BattlePassConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::BATTLE_PASS_CONFIG;

  // The greatest date when the table has none.
  static engine::DateTime BattlePassStartDate();
  static float MovementSpeedBuffValue() { return static_cast<float>(MovementSpeedPercentage()) * 0.01f; }
  static int GetEarnMedalsNum(BattlePassIncrementType type);
  static int GetQuestMedalsNum(Difficulty difficulty);
};

}  // namespace game

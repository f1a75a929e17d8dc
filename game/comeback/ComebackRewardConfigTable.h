#pragma once

#include "game/tables/KeyedTable.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct ComebackRewardData {
  std::string Day;  // from "0" on
  game::CurrencyType CurrencyType = game::CurrencyType::Money;
  int Value = 0;
  int ExtraReward = 0;  // gems

  static ColumnList<ComebackRewardData> Columns() {
    return {{"currencyType", &ComebackRewardData::CurrencyType, Named()},
            {"value", &ComebackRewardData::Value, kCounts},
            {"extraReward", &ComebackRewardData::ExtraReward, kCounts}};
  }
  void OnRead(const std::string& key, int) { Day = key; }
};

// What a player who was away for long gets for each day that he comes back. A day without a row gives
// nothing.
class ComebackRewardConfigTable
    : public KeyedTable<ComebackRewardConfigTable, ComebackRewardData, &ComebackRewardData::Day> {
 public:
  static constexpr std::string_view NAME = FlightTable::COMEBACK_REWARD_CONFIG;

  static CurrencyType GetRewardType(const std::string& key) { return Get(key).CurrencyType; }
  static int GetRewardAmount(const std::string& key) { return Get(key).Value; }
  static int GetExtraRewardAmount(const std::string& key) { return Get(key).ExtraReward; }

 private:
  static ComebackRewardData Get(const std::string& key) {
    const Row day = Instance().Find(key);
    return day ? *day : ComebackRewardData();
  }
};

}  // namespace game

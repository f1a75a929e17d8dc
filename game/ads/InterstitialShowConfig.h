#pragma once

#include "game/tables/KeyedTable.h"

namespace game {

// After how much progress a player of each tier may be interrupted, by whether he is known to the networks.
struct InterstitialShowData {
  int Tier = 3;
  int OptInInitialLevelShow = 3;
  int OptInIntervalLevelShow = 3;
  int OptOutInitialLevelShow = 5;
  int OptOutIntervalLevelShow = 5;

  static ColumnList<InterstitialShowData> Columns() {
    using D = InterstitialShowData;
    return {{"Tier", &D::Tier},
            {"OptInInitialLevelShow", &D::OptInInitialLevelShow, kCounts},
            {"OptInIntervalLevelShow", &D::OptInIntervalLevelShow, kCounts},
            {"OptOutInitialLevelShow", &D::OptOutInitialLevelShow, kCounts},
            {"OptOutIntervalLevelShow", &D::OptOutIntervalLevelShow, kCounts}};
  }
};

class InterstitialShowConfig
    : public KeyedTable<InterstitialShowConfig, InterstitialShowData, &InterstitialShowData::Tier> {
 public:
  static constexpr std::string_view NAME = "InterstitialShowConfig";
  static constexpr bool MAY_BE_MISSING = true;

  InterstitialShowData GetInterstitialShowData(int tier) const {
    const Row row = Find(tier);
    return row ? *row : InterstitialShowData();
  }
};

}  // namespace game

#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/gacha/GachaData.h"

namespace game {

// What a box may hold, and a draw from it. Each category has its share of the draws, which its items divide
// by their weights.
class GachaItemList {
 public:
  using Row = std::shared_ptr<const GachaData>;
  using DropRates = std::map<GachaItemCategory, float>;

  // The item at `freeRewardIndex` is what the first box holds.
  void Parse(const std::string& flightTable, const DropRates& categoryDropRates,
             std::optional<int> freeRewardIndex = {});

  // Whether there is anything in it that this version can show.
  bool HasAny() const { return FindKnown() != nullptr; }
  // None when there isn't.
  Row GetRollItemData() const;
  Row GetRollData(float randomValue) const;
  // Of a draw, in percent. It is more than the category's rate when others hold nothing.
  float GetChance(GachaItemCategory category) const;
  const Row& FreeReward() const { return freeReward_; }

 private:
  struct Share {
    double end;  // of its part of the way from 0 to the sum of all
    Row row;
  };

  // The first that may be drawn.
  Row FindKnown() const;

  std::vector<Share> itemWeights_;
  Row freeReward_;
};

}  // namespace game

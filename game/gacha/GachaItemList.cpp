/*
 * Lays the rows of a box end to end on a line, each as long as its chance, and draws by picking a
 * point on it. Parse() builds the line from the category rates and the item weights; a draw, the
 * search for a fallback and the chance shown to the player all read it. Rows that this version
 * can't show keep their place there and are passed over on reading.
 */
#include "game/gacha/GachaItemList.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/tables/FlightConfigTable.h"
#include "game/tables/Rows.h"

namespace game {

void GachaItemList::Parse(const std::string& flightTable, const DropRates& categoryDropRates,
                          std::optional<int> freeRewardIndex) {
  FlightConfigTable reader;
  reader.Parse(flightTable);
  // A table that can't be read leaves the list as it was.
  if (!reader.TableData()) return;

  std::vector<Row> rows;
  std::map<GachaItemCategory, double> weights;
  WalkRows(*reader.TableData(), RowKeys::Any,
           flightTable + ": Parse Error! key=", [&](const framework::FlightRowData& data, int place) {
             const Row row = ReadRow<GachaData>(data, place);
             rows.push_back(row);
             weights[row->GetCategory()] += row->Weight;
             // Kept apart from the shares, so the free reward may be of a category that has no
             // rate.
             if (place == freeRewardIndex) freeReward_ = row;
           });

  itemWeights_.clear();
  double total = 0;
  // Takes a second pass, as an item's part can be told only once the whole weight of its category
  // is known.
  for (const Row& row : rows) {
    const GachaItemCategory category = row->GetCategory();
    const auto rate = categoryDropRates.find(category);
    if (category == GachaItemCategory::Invalid || rate == categoryDropRates.end() || weights[category] == 0)
      continue;
    // With cash at 85 and weights of 3 and 1, the ends are 63.75 and 85; a hat alone in a category
    // at 3.5 then ends at 88.5. The rates needn't add up to 100.
    total += row->Weight / weights[category] * rate->second;
    itemWeights_.push_back({total, row});
  }
}

GachaItemList::Row GachaItemList::GetRollItemData() const {
  constexpr int kMostDraws = 100;  // what only a later version can show goes back into the box
  for (int i = 0; i < kMostDraws && !itemWeights_.empty(); ++i) {
    const Row row =
        GetRollData(engine::Random::Shared().Range(0.0f, static_cast<float>(itemWeights_.back().end)));
    if (row && row->IsKnown()) return row;
  }
  return FindKnown();
}

GachaItemList::Row GachaItemList::FindKnown() const {
  double before = 0;
  for (const Share& share : itemWeights_) {
    // An end equal to the one before means a weight or rate of 0, and such a row must not come out
    // as the fallback either.
    if (share.end > std::exchange(before, share.end) && share.row->IsKnown()) return share.row;
  }
  return nullptr;
}

float GachaItemList::GetChance(GachaItemCategory category) const {
  double chance = 0, all = 0, before = 0;
  for (const Share& share : itemWeights_) {
    const double part = share.end - std::exchange(before, share.end);
    if (!share.row->IsKnown()) continue;
    all += part;
    if (share.row->GetCategory() == category) chance += part;
  }
  // Divides by what can really be drawn: if only 85 and 3.5 are left, the 85 becomes about 96
  // percent.
  return all > 0 ? static_cast<float>(chance / all * 100) : 0;
}

GachaItemList::Row GachaItemList::GetRollData(float randomValue) const {
  // An end belongs to its own share, so 63.75 still gives the first row. A value beyond the last
  // end gives none.
  const auto share = std::ranges::lower_bound(itemWeights_, double{randomValue}, {}, &Share::end);
  return share == itemWeights_.end() ? nullptr : share->row;
}

}  // namespace game

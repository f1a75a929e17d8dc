#pragma once

#include "game/gacha/GachaItemList.h"
#include "game/tables/ValueTable.h"

namespace game {

// The part of the draws that a category gets, in percent, unless the table has another one under the
// category's name with "DropRate" behind.
struct DropRate {
  GachaItemCategory category;
  float rate;

  std::string Key() const { return engine::EnumText(category) + "DropRate"; }
};

// What the tables of the boxes have in common. Each has a second table of the items, and says what it needs:
//
//   static constexpr std::string_view ITEMS = FlightTable::PET_BOX_ITEM_LIST;
//   static constexpr DropRate DROP_RATES[] = {{GachaItemCategory::Cash, 15}, ...};
template <class T>
class GachaBoxConfig : public ValueTable<T> {
 public:
  static inline const Setting<T, bool> Enable{"Enable", true};

  // Whether the box is offered.
  bool IsEnable() const { return this->Reader().TableData() && Enable(); }
  // 0 for what the box never holds.
  float GetDropRate(GachaItemCategory itemCategory) const {
    const auto rate = dropRates_.find(itemCategory);
    return rate == dropRates_.end() ? 0 : rate->second;
  }
  bool HasAny() const { return items_.HasAny(); }
  // None when there is nothing to draw.
  GachaItemList::Row GetRollItemData() const { return items_.GetRollItemData(); }
  // What a player can count on, in percent.
  float GetChance(GachaItemCategory category) const { return items_.GetChance(category); }

  void Parse() override {
    ValueTable<T>::Parse();
    for (const DropRate& rate : T::DROP_RATES) {
      dropRates_[rate.category] = this->Reader().GetValue(rate.Key(), rate.rate, kCounts);
    }
    items_.Parse(std::string(T::ITEMS), dropRates_, FreeRewardIndex());
  }

 protected:
  virtual std::optional<int> FreeRewardIndex() const { return {}; }
  const GachaItemList& Items() const { return items_; }

 private:
  GachaItemList::DropRates dropRates_;
  GachaItemList items_;
};

}  // namespace game

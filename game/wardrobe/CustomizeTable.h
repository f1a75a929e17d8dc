#pragma once

#include <algorithm>
#include <optional>

#include "framework/EventCenter.h"
#include "game/tables/KeyedTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/wardrobe/CustomizeItemData.h"

namespace game {

// What the tables of hats, outfits and pets have in common. Each posts its event whenever it was read.
template <class T, class Item, class UpdateEvent>
class CustomizeTable : public KeyedTable<T, Item, &Item::Id> {
 public:
  using typename RowTable<T, Item>::Row;

  bool IsInit() const { return isInit_; }

  // None for what is no rarity of items.
  std::optional<std::vector<Row>> GetRarityList(ItemRarity rarity) const {
    if (!engine::EnumerationOf<ItemRarity>().Find(engine::EnumText(rarity)) || rarity == ItemRarity::Invalid)
      return {};
    std::vector<Row> items;
    for (const auto& [id, row] : this->DataMap()) {
      if (row->ItemRarity == rarity) items.push_back(row);
    }
    return items;
  }

  // Items of live events whose models have to be fetched: those that the player owns, and those that he may
  // get now.
  std::vector<int> GetAvailableRemoteItems() const {
    const auto events = LiveEventConfigTable::Instance().GetAvailableRemoteEvents();
    const auto& owned = T::Owned();
    std::vector<int> ids;
    for (const auto& [id, row] : this->DataMap()) {
      const auto& names = row->EventNames;
      if (names.empty()) continue;
      const bool* isOwned = owned.Find(id);
      if ((isOwned && *isOwned) || std::ranges::find_first_of(names, events) != names.end()) {
        ids.push_back(id);
      }
    }
    return ids;
  }

 protected:
  void OnParsed() override {
    isInit_ = true;
    framework::EventCenter::PostEvent<UpdateEvent>();
  }

 private:
  bool isInit_ = false;
};

}  // namespace game

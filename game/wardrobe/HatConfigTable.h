#pragma once

#include "game/wardrobe/CustomizeTable.h"
#include "game/wardrobe/WardrobeEvents.h"

namespace game {

class HatConfigTable : public CustomizeTable<HatConfigTable, HatData, OnHatDataUpdated> {
 public:
  static constexpr std::string_view NAME = FlightTable::HAT_CONFIG;

  // None when there is no such hat.
  Row GetHatData(int id) const { return Find(id); }
  int HatCount() const { return static_cast<int>(DataMap().size()); }
  // The rarest first.
  std::vector<int> GetRarityOrder() const;

  static const engine::OrderedMap<int, bool>& Owned();

 protected:
  void OnParsed() override;
};

}  // namespace game

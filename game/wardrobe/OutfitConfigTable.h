/*
 * Binds the shared table code to outfits: Owned tells GetAvailableRemoteItems what the player has,
 * and each reading of the table posts OnOutfitDataUpdated.
 */
#pragma once

#include "game/save/SaveEvents.h"
#include "game/wardrobe/CustomizeTable.h"

namespace game {

class OutfitConfigTable : public CustomizeTable<OutfitConfigTable, OutfitData, OnOutfitDataUpdated> {
 public:
  static constexpr std::string_view NAME = FlightTable::OUTFIT_CONFIG;

  // None when there is no such outfit.
  Row GetOutfitData(int id) const { return Find(id); }
  int OutfitCount() const { return static_cast<int>(DataMap().size()); }

  static const engine::OrderedMap<int, bool>& Owned();
};

}  // namespace game

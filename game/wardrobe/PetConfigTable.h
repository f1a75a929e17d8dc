#pragma once

#include "game/save/SaveEvents.h"
#include "game/wardrobe/CustomizeTable.h"

namespace game {

class PetConfigTable : public CustomizeTable<PetConfigTable, PetInfo, OnPetDataUpdated> {
 public:
  static constexpr std::string_view NAME = FlightTable::PET_CONFIG;

  // None when there is no such pet.
  Row GetPetData(int id) const { return Find(id); }

  static const engine::OrderedMap<int, bool>& Owned();
};

}  // namespace game

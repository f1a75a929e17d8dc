#pragma once

#include "game/gacha/GachaBoxConfig.h"

namespace game {

// The box of pets. It stays as it was when first used.
class PetBoxConfig : public GachaBoxConfig<PetBoxConfig> {
 public:
  static constexpr std::string_view NAME = FlightTable::PET_BOX_CONFIG;
  static constexpr std::string_view ITEMS = FlightTable::PET_BOX_ITEM_LIST;
  static constexpr DropRate DROP_RATES[] = {
      {GachaItemCategory::Cash, 15},           {GachaItemCategory::SkipIts, 21.5f},
      {GachaItemCategory::CommonHead, 13},     {GachaItemCategory::RareHead, 10},
      {GachaItemCategory::EpicHead, 2},        {GachaItemCategory::RareOutfit, 6.5f},
      {GachaItemCategory::EpicOutfit, 1.5f},   {GachaItemCategory::CommonPet, 12},
      {GachaItemCategory::RarePet, 15},        {GachaItemCategory::EpicPet, 3},
      {GachaItemCategory::LegendaryPet, 0.5f}, {GachaItemCategory::NanoToken, 0}};

  static inline const Setting<PetBoxConfig, int> Price{"Price", 0, kPrices};  // gems

 protected:
  void OnFlightUpdate() override {}
};

}  // namespace game

#pragma once

#include "game/gacha/GachaBoxConfig.h"

namespace game {

// The box of things to wear.
class WardrobeBoxConfig : public GachaBoxConfig<WardrobeBoxConfig> {
 public:
  static constexpr std::string_view NAME = FlightTable::WARDROBE_BOX_CONFIG;
  static constexpr std::string_view ITEMS = FlightTable::WARDROBE_ITEM_LIST;
  static constexpr DropRate DROP_RATES[] = {{GachaItemCategory::Cash, 20},
                                            {GachaItemCategory::SkipIts, 30},
                                            {GachaItemCategory::CommonHead, 29},
                                            {GachaItemCategory::RareHead, 8},
                                            {GachaItemCategory::EpicHead, 2.5f},
                                            {GachaItemCategory::LegendaryHead, 1},
                                            {GachaItemCategory::RareOutfit, 7},
                                            {GachaItemCategory::EpicOutfit, 2},
                                            {GachaItemCategory::LegendaryOutfit, 0.5f},
                                            {GachaItemCategory::NanoToken, 0}};

  static inline const Setting<WardrobeBoxConfig, int> Price{"Price", 0, kPrices};  // gems
};

}  // namespace game

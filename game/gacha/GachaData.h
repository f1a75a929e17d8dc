#pragma once

#include "game/tables/Columns.h"
#include "game/terms/GachaItemCategory.h"
#include "game/terms/RewardType.h"

namespace game {

// Something that a box may hold.
struct GachaData {
  RewardType ItemType = RewardType::Invalid;
  int Value = 0;   // an amount, or the id of something to wear or of a pet
  int Weight = 0;  // within its category

  static ColumnList<GachaData> Columns() {
    return {{"type", &GachaData::ItemType},
            {"value", &GachaData::Value},
            {"category_weight", &GachaData::Weight}};
  }

  GachaItemCategory GetCategory() const;
};

}  // namespace game

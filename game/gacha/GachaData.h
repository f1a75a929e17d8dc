#pragma once

#include <memory>

#include "engine/ui/Icon.h"
#include "game/tables/Columns.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/GachaItemCategory.h"
#include "game/terms/RewardType.h"

namespace game {

struct CustomizeItemData;

// Something that a box may hold.
struct GachaData {
  RewardType ItemType = RewardType::Invalid;
  int Value = 0;   // an amount, in cash as in the first store, or the id of something to wear or of a pet
  int Weight = 0;  // within its category

  static ColumnList<GachaData> Columns() {
    return {{"type", &GachaData::ItemType, Named()},
            {"value", &GachaData::ReadValue},
            {"category_weight", &GachaData::Weight, kCounts}};
  }

  static void ReadValue(const framework::FlightRowData& row, std::string_view column, GachaData& data);
  static GachaData Of(const CustomizeItemData& item);

  bool IsCurrency() const { return static_cast<int>(ItemType) < 100; }
  int Amount() const;  // of a currency, that this player gets
  // Invalid for what is no currency that the player can be given.
  CurrencyType GetCurrencyType() const;
  // What can be worn, or a pet; none for a currency and for an id that isn't known.
  std::shared_ptr<const CustomizeItemData> GetItem() const;
  engine::IconRef GetPicture() const;  // of such an item
  // Some of a currency, or a thing that this version can show.
  bool IsKnown() const;
  GachaItemCategory GetCategory() const;
  // As the analytics call it: "coin", "head".
  std::string GetLogType() const;

  // The player has this thing to wear, or this pet.
  bool IsOwned() const;
  // The tokens that come instead of what the player has already.
  int TokensForDuplicate() const;
  // Gives it to the player. False when he has it already, and gets tokens. `source` is how he came by it, and
  // the rest what he has paid.
  bool GetReward(const std::string& source, CurrencyType paid = CurrencyType::Gem, int price = 0) const;
};

}  // namespace game

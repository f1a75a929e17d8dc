#pragma once

#include <limits>
#include <memory>

#include "game/tables/Columns.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/ItemRarity.h"
#include "game/terms/PetTypes.h"
#include "game/terms/UpgradeType.h"

namespace game {

// Something to wear, or a pet.
struct CustomizeItemData {
  virtual ~CustomizeItemData() = default;

  int Id = 0;  // within its kind
  int Price = 0;
  int GemValue = 0;
  bool NotShopItem = false;
  static constexpr game::CurrencyType CurrencyType = game::CurrencyType::Money;
  game::ItemRarity ItemRarity = game::ItemRarity::Common;
  int buyCurrencyType = 0;  // in the daily store: -1 not for sale, 0 for gems, else for money
  int tokenValue = 0;
  std::string ItemName;                 // in analytics
  std::vector<std::string> EventNames;  // the live events that it belongs to

  // ---- what it makes better, by a part of it; a stack by a number of pieces
  UpgradeType BuffType = UpgradeType::INVALID;
  float BuffValue = 1;

  virtual std::string GetLocalizedName() const { return {}; }
  std::string GetLocalizedRarity() const;
  std::string GetBuffLocalizationText() const;
  bool HasPerk() const { return BuffType != UpgradeType::INVALID && BuffValue != 0; }
  std::string getBuffAmountText() const;  // "+15%"
  // "+15% walking speed"; empty when it does nothing.
  virtual std::string GetItemBuffLocalizedInfo() const;

 protected:
  std::string GetUpgradeText() const;
};

struct HatData : CustomizeItemData {
  static ColumnList<HatData> Columns();
  void OnRead(const std::string&, int place) { Id = place; }
  std::string GetLocalizedName() const override;
};

struct OutfitData : CustomizeItemData {
  static ColumnList<OutfitData> Columns();
  void OnRead(const std::string&, int place) { Id = place; }
  std::string GetLocalizedName() const override;
};

struct PetInfo : CustomizeItemData {
  std::string key;
  PetTypes Type = PetTypes::none;                                // its id, too
  int StackAmount = 0;                                           // pieces more that the player can carry
  float DistanceFromPlayer = std::numeric_limits<float>::max();  // near enough to stand still

  static ColumnList<PetInfo> Columns();
  void OnRead(const std::string&, int place);
  std::string GetLocalizedName() const override;
  std::string GetItemBuffLocalizedInfo() const override;
};

}  // namespace game

#include "game/wardrobe/CustomizeItemData.h"

#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

std::string GetText(const std::string& key) {
  return LocalizationHelperBase::GetText(key);
}

template <class Item>
ColumnList<Item> CommonColumns() {
  const std::initializer_list<std::string_view> none{"", "-"};
  return {{"gemValue", &Item::GemValue, kPrices},
          {"itemRarity", &Item::ItemRarity, Named()},
          {"buyCurrencyType", &Item::buyCurrencyType},
          {"itemName", &Item::ItemName},
          {"eventNames", &Item::EventNames, none}};
}

template <class Item>
ColumnList<Item> WornColumns() {
  auto columns = CommonColumns<Item>();
  columns.emplace_back("buffType", &Item::BuffType, Named());
  columns.emplace_back("buffValue", &Item::BuffValue, Between(0, 20));
  columns.emplace_back("tokenValue", &Item::tokenValue, kPrices);
  return columns;
}

}  // namespace

ColumnList<HatData> HatData::Columns() {
  auto columns = WornColumns<HatData>();
  columns.emplace_back("price", &HatData::Price, kPrices);
  columns.emplace_back("notShopItem", &HatData::NotShopItem);
  return columns;
}

ColumnList<OutfitData> OutfitData::Columns() {
  return WornColumns<OutfitData>();
}

ColumnList<PetInfo> PetInfo::Columns() {
  auto columns = CommonColumns<PetInfo>();
  columns.emplace_back("type", &PetInfo::Type, AtLeast(0));
  columns.emplace_back("stack_amount", &PetInfo::StackAmount, Between(0, 1000));
  columns.emplace_back("distance_from_player", &PetInfo::DistanceFromPlayer, Between(0, 10));
  return columns;
}

void PetInfo::OnRead(const std::string&, int place) {
  key = std::to_string(place);
  Id = static_cast<int>(Type);
  BuffType = UpgradeType::STACK;
  BuffValue = static_cast<float>(StackAmount);
}

std::string HatData::GetLocalizedName() const {
  return GetText("Hat_" + std::to_string(Id));
}
std::string OutfitData::GetLocalizedName() const {
  return GetText("Outfit_" + std::to_string(Id));
}
std::string PetInfo::GetLocalizedName() const {
  return GetText("Pet_" + std::to_string(Id));
}

std::string CustomizeItemData::GetLocalizedRarity() const {
  return GetText(engine::EnumText(ItemRarity) + "Text");
}

std::string CustomizeItemData::GetUpgradeText() const {
  return GetText("UpgradeType_" + std::to_string(static_cast<int>(BuffType)));
}

std::string CustomizeItemData::GetBuffLocalizationText() const {
  return BuffType == UpgradeType::STACK ? GetText("Stacks") : GetUpgradeText();
}

std::string CustomizeItemData::getBuffAmountText() const {
  return BuffType == UpgradeType::STACK ? engine::Format("+{0}", BuffValue)
                                        : engine::Format("+{0}%", BuffValue * 100);
}

std::string CustomizeItemData::GetItemBuffLocalizedInfo() const {
  return HasPerk() ? engine::Format("+{0:0.##}% {1}", BuffValue * 100, GetUpgradeText()) : "";
}
std::string PetInfo::GetItemBuffLocalizedInfo() const {
  return engine::Format("+{0} {1}", BuffValue, GetText("Stacks"));
}

}  // namespace game

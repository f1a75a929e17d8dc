/*
 * Says what a prize is worth, how it looks and whether the player has it, and hands it over.
 * Nearly all of it branches on ItemType: a currency goes by its amount and its wallet, while a
 * hat, an outfit or a pet is looked up by id in its own table. An id that the table lacks gives no
 * item, and from there an Invalid category, no tokens and no reward.
 */
#include "game/gacha/GachaData.h"

#include "game/growth/CashReward.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/Amount.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/CustomizeManager.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

// Counts on the categories of a kind standing in the same order as the rarities, beginning with
// the legendary one: a rarity numbered 2 lands two places after `legendary`. Change the order of
// one enum and the other has to follow. A missing item, or a rarity beyond Common, has no
// category.
template <class Item>
GachaItemCategory CategoryOf(GachaItemCategory legendary, const std::shared_ptr<Item>& item) {
  if (!item || item->ItemRarity > ItemRarity::Common) return GachaItemCategory::Invalid;
  return static_cast<GachaItemCategory>(static_cast<int>(legendary) + static_cast<int>(item->ItemRarity));
}

}  // namespace

void GachaData::ReadValue(const framework::FlightRowData& row, std::string_view column, GachaData& data) {
  data.Value = row.GetValue(column, 0);
  // IsCurrency() looks at ItemType, so the type has to be read before the value, as Columns()
  // lists them. A bad amount is only logged here; it is IsKnown() that later keeps the row from
  // being drawn.
  if (data.IsCurrency() && data.Value <= 0) row.LogError(column, "nobody would get anything");
}

GachaData GachaData::Of(const CustomizeItemData& item) {
  // Whatever is neither a hat nor an outfit counts as a pet, so a further kind of item needs a
  // branch of its own here.
  const RewardType type = dynamic_cast<const HatData*>(&item)      ? RewardType::Hat
                          : dynamic_cast<const OutfitData*>(&item) ? RewardType::Outfit
                                                                   : RewardType::Pet;
  return {.ItemType = type, .Value = item.Id};
}

int GachaData::Amount() const {
  // Only cash is converted to what it is worth to this player; for the rest the number in the
  // table is the amount.
  return ItemType == RewardType::Money ? CashReward::WorthSoFar(Value) : Value;
}

CurrencyType GachaData::GetCurrencyType() const {
  switch (ItemType) {
    case RewardType::Money: return CurrencyType::Money;
    case RewardType::Gem: return CurrencyType::Gem;
    case RewardType::RvTicket: return CurrencyType::RvTicket;
    case RewardType::NanoToken: return CurrencyType::NanoToken;
    default: return CurrencyType::Invalid;
  }
}

std::shared_ptr<const CustomizeItemData> GachaData::GetItem() const {
  switch (ItemType) {
    case RewardType::Hat: return HatConfigTable::Instance().GetHatData(Value);
    case RewardType::Outfit: return OutfitConfigTable::Instance().GetOutfitData(Value);
    case RewardType::Pet: return PetConfigTable::Instance().GetPetData(Value);
    default: return nullptr;
  }
}

engine::IconRef GachaData::GetPicture() const {
  const CustomizeManager* catalogue = CustomizeManager::Instance();
  if (!catalogue) return {};
  switch (ItemType) {
    case RewardType::Hat: return catalogue->GetHeadIconRef(Value);
    case RewardType::Outfit: return catalogue->GetOutfitIconRef(Value);
    case RewardType::Pet: return catalogue->GetPetIconRef(Value);
    default: return {};
  }
}

bool GachaData::IsKnown() const {
  if (IsCurrency()) return Value > 0;
  const auto item = GetItem();
  // Being in the table is not enough: the wardrobe has to know the item as well.
  return item && WardrobeItem::Of(*item).IsKnown();
}

std::string GachaData::GetLogType() const {
  switch (ItemType) {
    case RewardType::Money: return "coin";
    case RewardType::Gem: return "gem";
    case RewardType::RvTicket: return "fastpass";
    case RewardType::Hat: return "head";
    case RewardType::Outfit: return "outfit";
    case RewardType::Pet: return "pet";
    default: return "";
  }
}

int GachaData::TokensForDuplicate() const {
  const auto item = GetItem();
  if (!item) return 0;
  // An item worth 300 gems gives 150 tokens at a ratio of 0.5.
  const float tokens = static_cast<float>(item->GemValue) * GameConfigTable::NanoTokenConvertRatio();
  return ToAmount(tokens);
}

bool GachaData::IsOwned() const {
  const SaveDataManager& player = SaveDataManager::Instance();
  switch (ItemType) {
    case RewardType::Hat: return ValueOf(player.UnlockedHeadIds(), Value);
    case RewardType::Outfit: return ValueOf(player.UnlockedOutfitIds(), Value);
    case RewardType::Pet: return ValueOf(player.UnlockedPetIds(), Value);
    // A currency is never owned, so it can be won again and again.
    default: return false;
  }
}

bool GachaData::GetReward(const std::string& source, CurrencyType paid, int price) const {
  if (IsCurrency()) {
    Wallet::Of(GetCurrencyType()).Gain(Amount());
    return GetCurrencyType() != CurrencyType::Invalid;
  }
  const auto item = GetItem();
  // False here means that nothing was given, not even tokens; for a duplicate, false comes with
  // tokens.
  if (!item) return false;
  SaveDataManager& player = SaveDataManager::Instance();
  // Has to be asked before the unlocking below, after which the item would count as owned and each
  // prize would look like a duplicate.
  if (IsOwned()) {
    const int tokens = TokensForDuplicate();
    Localytics::Log_LTVIncome(IAPLoggingState::Success, GetLogType(), item->ItemName, 0, 0, 0, tokens,
                              source);
    player.ChangeNanoTokenAmount(tokens);
    return false;
  }
  switch (ItemType) {
    case RewardType::Hat: player.UnlockNewHat(Value, true); break;
    case RewardType::Outfit: player.UnlockOutfit(Value); break;
    default: player.UnlockPet(Value, false);
  }
  // Reached only by a new item, so duplicates are not logged as unlocked.
  WardrobeItem::Of(*item).LogUnlock(source, paid, price);
  return true;
}

// For things to wear and pets the category follows from the rarity in their table, not from the
// row of the box. GachaItemList drops the rows that come out as Invalid.
GachaItemCategory GachaData::GetCategory() const {
  switch (ItemType) {
    case RewardType::Money: return GachaItemCategory::Cash;
    case RewardType::Gem: return GachaItemCategory::Gems;
    case RewardType::RvTicket: return GachaItemCategory::SkipIts;
    case RewardType::NanoToken: return GachaItemCategory::NanoToken;
    case RewardType::Hat:
      return CategoryOf(GachaItemCategory::LegendaryHead, HatConfigTable::Instance().GetHatData(Value));
    case RewardType::Outfit:
      return CategoryOf(GachaItemCategory::LegendaryOutfit,
                        OutfitConfigTable::Instance().GetOutfitData(Value));
    case RewardType::Pet:
      return CategoryOf(GachaItemCategory::LegendaryPet, PetConfigTable::Instance().GetPetData(Value));
    default: return GachaItemCategory::Invalid;
  }
}

}  // namespace game

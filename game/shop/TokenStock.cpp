#include "game/shop/TokenStock.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/save/SaveTogether.h"
#include "game/save/ServerNow.h"
#include "game/shop/ShopProperties.h"
#include "game/tables/GameConfigTable.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

constexpr int kOfEach = 2;
constexpr size_t kSlots = 6;
constexpr int kFirstReward = static_cast<int>(RewardType::Hat);

// Things of live events aren't sold, nor what has no price.
template <class Table>
void AddCandidates(ItemRarity rarity, std::vector<GachaData>& candidates) {
  const auto items = Table::Instance().GetRarityList(rarity);
  if (!items) return;
  for (const auto& item : *items) {
    const GachaData thing = GachaData::Of(*item);
    if (item->GemValue > 0 && item->EventNames.empty() && thing.IsKnown()) candidates.push_back(thing);
  }
}

engine::TimeSpan Period() {
  return engine::TimeSpan::FromHours(std::max(1, GameConfigTable::NanoTokenShopResetHour()));
}

}  // namespace

std::vector<GachaData> TokenStock::Items() {
  if (TimeLeft() <= engine::TimeSpan()) Restock();
  std::vector<GachaData> items;
  const auto types = PlayerPrefsProperties::NanoTokenShopItemTypes();
  const auto ids = PlayerPrefsProperties::NanoTokenItemIndices();
  for (size_t i = 0; i < std::min(types.size(), ids.size()); ++i) {
    const GachaData item{.ItemType = static_cast<RewardType>(kFirstReward + static_cast<int>(types[i])),
                         .Value = ids[i]};
    if (item.IsKnown()) items.push_back(item);
  }
  return items;
}

engine::TimeSpan TokenStock::TimeLeft() {
  return TimeUntil(PlayerPrefsProperties::NanoTokenShopNextResetTime, Period());
}

void TokenStock::Restock() {
  std::vector<NanoTokenShopItemType> types;
  std::vector<int> ids;
  for (const ItemRarity rarity : {ItemRarity::Common, ItemRarity::Rare, ItemRarity::Epic}) {
    std::vector<GachaData> candidates;
    AddCandidates<HatConfigTable>(rarity, candidates);
    AddCandidates<OutfitConfigTable>(rarity, candidates);
    AddCandidates<PetConfigTable>(rarity, candidates);
    for (int i = 0; i < kOfEach && !candidates.empty(); ++i) {
      const auto chosen =
          candidates.begin() + engine::Random::Shared().Range(0, static_cast<int>(candidates.size()));
      types.push_back(static_cast<NanoTokenShopItemType>(static_cast<int>(chosen->ItemType) - kFirstReward));
      ids.push_back(chosen->Value);
      candidates.erase(chosen);
    }
  }
  // A saved list that is too short is taken for a damaged one.
  types.resize(kSlots, NanoTokenShopItemType::INVALID);
  ids.resize(kSlots);
  SaveTogether([&] {
    PlayerPrefsProperties::NanoTokenShopItemTypes.Set(types);
    PlayerPrefsProperties::NanoTokenItemIndices.Set(ids);
    PlayerPrefsProperties::NanoTokenShopNextResetTime.Set(ServerNow() + Period());
  });
}

}  // namespace game

/*
 * Draws the daily stock, saves it and reads it back. Restock fills three places by weighted rolls
 * and saves their types, their ids and the end of the sale. Today calls it only when the time is
 * over, then rebuilds the items from what was saved. The two saved lists belong together by index,
 * so they have to be written together.
 */
#include "game/wardrobe/OutfitStoreStock.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Random.h"
#include "framework/ServerTimeHelper.h"
#include "game/save/SaveTogether.h"
#include "game/save/ServerNow.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"
#include "game/wardrobe/WardrobeProperties.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

constexpr int kNotForSale = -1;

struct ItemProbability {
  int Probability;
  std::vector<WardrobeItem> (*candidates)();
};

template <class Table, ItemRarity Rarity>
std::vector<WardrobeItem> ForSale() {
  const auto rows = Table::Instance().GetRarityList(Rarity);
  std::vector<WardrobeItem> items;
  // GetRarityList returns none only for a value that is no rarity of items. The list below names
  // real ones, so rows can be dereferenced; a rarity without items gives an empty list.
  for (const auto& row : *rows) {
    const WardrobeItem item = WardrobeItem::Of(*row);
    if (row->buyCurrencyType != kNotForSale && item.IsKnown()) items.push_back(item);
  }
  return items;
}

// Their order matters: the first one has a little more than its share, the last one less.
constexpr ItemProbability probabilityList[] = {
    {30, &ForSale<HatConfigTable, ItemRarity::Common>}, {20, &ForSale<HatConfigTable, ItemRarity::Rare>},
    {10, &ForSale<HatConfigTable, ItemRarity::Epic>},   {25, &ForSale<OutfitConfigTable, ItemRarity::Rare>},
    {15, &ForSale<PetConfigTable, ItemRarity::Common>},
};

struct Shelf {
  int probability;
  std::vector<WardrobeItem> items;
};

// By the weights of what is left; nothing once there is nothing.
WardrobeItem RollNewItem(const OutfitStoreStock::Items& stock) {
  std::vector<Shelf> shelves;
  int total = 0;
  for (const ItemProbability& kind : probabilityList) {
    Shelf shelf{kind.Probability, kind.candidates()};
    // What is in the stock already can't come again. A kind with nothing left drops out with its
    // weight, so the others share its chance.
    std::erase_if(shelf.items,
                  [&stock](const WardrobeItem& item) { return std::ranges::count(stock, item) > 0; });
    if (shelf.items.empty()) continue;
    total += shelf.probability;
    shelves.push_back(std::move(shelf));
  }
  if (shelves.empty()) return {};

  auto& random = engine::Random::Shared();
  int roll = random.Range(0, total);
  // With weights 30, 20 and 15 the total is 65: a roll of 30 falls to 0 at the first shelf, 31
  // goes on to the second, 51 to the third. Taking off all the weights brings any roll to 0 or
  // below, so a shelf is always found.
  const auto shelf = std::ranges::find_if(shelves, [&roll](const Shelf& shelf) {
    roll -= shelf.probability;
    return roll <= 0;
  });
  return shelf->items[random.Range(0, static_cast<int>(shelf->items.size()))];
}

NanoTokenShopItemType SavedTypeOf(const WardrobeItem& item) {
  return item.Type == CustomizeType::Invalid ? NanoTokenShopItemType::INVALID
                                             : static_cast<NanoTokenShopItemType>(item.Type);
}

// As long as nobody knows the time it is long ago: what was for sale still is, and what is drawn now is
// replaced as soon as the backend has answered.
engine::DateTime Now() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  return clock.IsServerTimeSynced() ? clock.ServerDateTime() : engine::DateTime::UnixEpoch();
}

}  // namespace

OutfitStoreStock::Items OutfitStoreStock::Today() {
  if (TimeLeft() <= engine::TimeSpan()) Restock();
  const auto types = Saved::DailyOutfitStoreItemTypes();
  const auto ids = Saved::DailyOutfitStoreItemIndex();
  Items items;
  // Shorter saved lists leave the remaining places empty, and an item that is skipped leaves a gap
  // in its own place.
  for (size_t i = 0; i < std::min({items.size(), types.size(), ids.size()}); ++i) {
    if (types[i] > NanoTokenShopItemType::Pet) continue;
    const WardrobeItem item{static_cast<CustomizeType>(types[i]), ids[i]};
    if (item.IsKnown()) items[i] = item;
  }
  return items;
}

void OutfitStoreStock::Restock() {
  Items items;
  std::vector<NanoTokenShopItemType> types;
  std::vector<int> ids;
  for (WardrobeItem& item : items) {
    item = RollNewItem(items);
    types.push_back(SavedTypeOf(item));
    ids.push_back(item.Id);
  }
  SaveTogether([&] {
    Saved::DailyOutfitStoreItemTypes.Set(types);
    Saved::DailyOutfitStoreItemIndex.Set(ids);
    // A draw at 15:30 lasts eight and a half hours, until midnight. While the time is unknown, the
    // end is one day after the epoch.
    Saved::OutfitStoreNextRefreshTime.Set(Now().Date() + engine::TimeSpan::FromDays(1));
  });
}

engine::TimeSpan OutfitStoreStock::TimeLeft() {
  return framework::ServerTimeHelper::Instance().IsServerTimeSynced()
             ? TimeUntil(Saved::OutfitStoreNextRefreshTime, engine::TimeSpan::FromDays(1))
             : Saved::OutfitStoreNextRefreshTime() - Now();
}

}  // namespace game

#include "game/growth/CashReward.h"

#include <algorithm>
#include <cmath>

#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/terms/Amount.h"

namespace game {
namespace {

// Each gives its first money to whoever comes for the first time. An event is no store of the town.
MapName NewestVisitedStore() {
  const MapName here = PlayerPrefsProperties::CurrentMap();
  MapName newest = here == MapName::LiveEvent ? MapName::Map1_FarmersMarket : here;
  for (const MapName store : SaveDataManager::Instance().IsStartUpMoneyToken()) {
    newest = std::max(newest, store);
  }
  return newest;
}

// What a store sells in a minute, as a part of what it will sell, from 0 to 1. Whoever builds it anew has all
// of its prices behind him.
double PartSold(MapName store) {
  constexpr double kGrown = 0.7;  // the rest of its things hardly make it sell more
  StoreProgressManager& progress = StoreProgressManager::Instance();
  const bool isNew = progress.GetStoreTotalUnlockableNum(store) > 0 &&
                     RemodelSystemManager::Instance().GetStoreLevel(store) == 0;
  return isNew ? std::min(1.0, std::pow(progress.GetStoreProgress(store) / kGrown, 2)) : 1;
}

// To two digits: 1,100 instead of 1,125.
double Tidy(double amount) {
  const double step = std::pow(10, std::max(0.0, std::floor(std::log10(amount)) - 1));
  return std::round(amount / step) * step;
}

}  // namespace

int CashReward::Worth(int inFirstStore) {
  return WorthIn(NewestVisitedStore(), inFirstStore);
}

int CashReward::WorthIn(MapName store, int inFirstStore) {
  const auto row = StoreConfigTable::Instance().TryGetStoreData(store);
  const float factor = row ? row->RewardFactor : 1;
  if (factor == 1 || inFirstStore <= 0) return inFirstStore;
  return ToAmount(Tidy(double{factor} * inFirstStore));
}

int CashReward::WorthSoFar(int inFirstStore) {
  const MapName store = NewestVisitedStore();
  const std::vector<MapName> stores = StoreConfigTable::Instance().AvailableStores();
  const auto place = std::ranges::find(stores, store);
  const double worth = WorthIn(store, inFirstStore);
  if (place == stores.begin() || place == stores.end()) return static_cast<int>(worth);
  const double before = WorthIn(*(place - 1), inFirstStore);
  return static_cast<int>(Tidy(before + PartSold(store) * (worth - before)));
}

int CashReward::OfExpansions(int forSingle, int forOthers) {
  int num = 0;
  int boughtNum = 0;
  for (const auto& node : MapUnlockConfigTable::Instance().DataList()) {
    if (node->BuyItemType != BuyObjectType::MartExpansion) continue;
    ++num;
    if (SaveDataManager::Instance().HasBought(node->NodeKey)) ++boughtNum;
  }
  return ToAmount(1.0 * boughtNum * (num == 1 ? forSingle : forOthers));
}

}  // namespace game

#include "game/growth/CashReward.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/StoreConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"

namespace game {
namespace {

// Each gives its first money to whoever comes for the first time.
MapName NewestVisitedStore() {
  MapName newest = PlayerPrefsProperties::CurrentMap();
  for (const MapName store : SaveDataManager::Instance().IsStartUpMoneyToken()) {
    newest = std::max(newest, store);
  }
  return newest;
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
  constexpr double kMost = std::numeric_limits<int>::max();
  return static_cast<int>(std::min(kMost, Tidy(double{factor} * inFirstStore)));
}

int CashReward::OfExpansions(int forSingle, int forOthers) {
  int num = 0;
  int boughtNum = 0;
  for (const auto& node : MapUnlockConfigTable::Instance().DataList()) {
    if (node->BuyItemType != BuyObjectType::MartExpansion) continue;
    ++num;
    if (SaveDataManager::Instance().HasBought(node->NodeKey)) ++boughtNum;
  }
  return boughtNum * (num == 1 ? forSingle : forOthers);
}

}  // namespace game

#include "game/start/upgrades/StorePlans.h"

#include <algorithm>
#include <array>
#include <span>
#include <string>
#include <vector>

#include "framework/SaveDataHelper.h"
#include "game/cloudsave/GoneNodes.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/store/stations/FoodCounter.h"

namespace game {
namespace {

using enum MapName;

struct GoneNode {
  std::string key;
  int price;
};
struct PlanChange {
  MapName store;
  std::vector<GoneNode> gone;
  std::vector<std::string> added;
  std::vector<std::string> counters;  // of a restaurant, and what is sold there
  std::vector<int> dishes;
};

// Oldest first: a save remembers how many of them it has followed, so that new ones come last.
const std::vector<PlanChange> kChanges{
    {Map1_FarmersMarket, {}, {"1_68"}},
    {Map4_Cafe, {}, {"4_38"}},
    {Map7_CandyStore,
     {{"7_9", 3'500}, {"7_27", 25'000}, {"7_36", 22'000}},
     {"7_37", "7_38", "7_39", "7_40", "7_41", "7_42"}},
    {Map8_SushiRestaurant,
     {{"8_2", 4'600},
      {"8_4", 6'800},
      {"8_9", 19'000},
      {"8_11", 23'000},
      {"8_18", 50'000},
      {"8_23", 55'000},
      {"8_32", 115'000},
      {"8_30", 1'400'000}},
     {"8_37", "8_38", "8_39", "8_40", "8_41", "8_42", "8_43", "8_44", "8_45"},
     {"8_1", "8_13", "8_37"},
     {70, 71, 72, 73, 74, 83}},
    {Map9_JewelryStore, {{"9_2", 13'500}, {"9_37", 190'000}}, {"9_38", "9_39", "9_40", "9_41"}},
    {Map10_EggSandwichStore, {}, {"10_37", "10_38", "10_39"}},
};
const bool areGoneNodesKnown = [] {
  for (const PlanChange& change : kChanges) {
    for (const GoneNode& node : change.gone) GoneNodes().insert(node.key);
  }
  return true;
}();

// How much more those who sold them asked for in a store with so many stars.
constexpr std::array kPriceFactors{1, 2, 3, 4, 6, 8};

const SavedValue<int> followedPlanChanges{"FollowedPlanChanges"};

// Where a store is built anew, it counts only once it has been bought again.
bool Owns(MapName store, const std::string& node) {
  const RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  return SaveDataManager::Instance().HasBought(node) &&
         remodel.GetUnlockNodeLevel(node) >= remodel.GetStoreLevel(store);
}

// By the plan before the first of these changes.
bool WasComplete(std::span<const PlanChange> changes) {
  const MapName store = changes.front().store;
  const auto isNew = [&](const std::string& node) {
    return std::ranges::any_of(changes, [&](const auto& change) { return Contains(change.added, node); });
  };
  const auto nodes = MapUnlockConfigTable::GetUnlockConfigDataList(store);
  return nodes && !nodes->empty() &&
         std::ranges::all_of(*nodes,
                             [&](const auto& node) {
                               return node->BuyItemType == BuyObjectType::Store || isNew(node->NodeKey) ||
                                      Owns(store, node->NodeKey);
                             }) &&
         std::ranges::all_of(changes.front().gone,
                             [&](const GoneNode& node) { return Owns(store, node.key); });
}

void GiveNewNodes(const PlanChange& change) {
  SaveDataManager& player = SaveDataManager::Instance();
  const int level = RemodelSystemManager::Instance().GetStoreLevel(change.store);
  for (const std::string& node : change.added) {
    if (!player.HasBought(node)) player.AddPlayerProperties(node);
    PlayerPrefsProperties::UnlockNodeLevel.Change([&](auto& levels) { levels[node] = level; });
    player.IncrementUpgradeCounts(change.store);
  }
  // Guests come at once, and would wait for minutes until the kitchen has made some of each.
  constexpr int kOfEach = 4;
  for (const std::string& counter : change.counters) {
    for (const int dish : change.dishes) {
      framework::SaveDataHelper::Instance().SetInt(FoodCounter::SavedName(counter, dish), kOfEach);
    }
  }
}

void PayBack(const PlanChange& change) {
  SaveDataManager& player = SaveDataManager::Instance();
  const int level = RemodelSystemManager::Instance().GetStoreLevel(change.store);
  const int factor = kPriceFactors[std::clamp<size_t>(level, 0, kPriceFactors.size() - 1)];
  for (const GoneNode& node : change.gone) {
    const int price = node.price * factor;
    const int* unpaid = player.RemainAmountOnNodes().Find(node.key);
    if (Owns(change.store, node.key)) {
      player.RefundMoney(price);
    } else if (unpaid) {
      player.RefundMoney(std::max(0, price - *unpaid));
    }
  }
}

void Follow(std::span<const PlanChange> changes) {
  const PlanChange& change = changes.front();
  WasComplete(changes) ? GiveNewNodes(change) : PayBack(change);
  std::vector<std::string> gone;
  for (const GoneNode& node : change.gone) gone.push_back(node.key);
  SaveDataManager::Instance().ForgetNodes(gone);
}

}  // namespace

void FollowStorePlans() {
  const size_t followed = std::max(0, followedPlanChanges());
  if (followed >= kChanges.size()) return;
  SaveDataManager::Instance().Reinitialize();  // it may still know the save that was there before
  SaveTogether([followed] {
    for (size_t i = followed; i < kChanges.size(); ++i) Follow(std::span(kChanges).subspan(i));
    followedPlanChanges.Set(static_cast<int>(kChanges.size()));
  });
}

}  // namespace game

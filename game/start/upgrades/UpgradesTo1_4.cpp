/*
 * Brings saves from 1.2 to the form of 1.4.11, mostly by rewriting which nodes a player owns and
 * at what level. First it repairs lists from levels, then empties the levels for 1.3.94, and later
 * fits nodes to new store plans. NodePlan collects such changes in memory and writes them at once,
 * after which CountUnlockedNodes counts from the saved list. Stack and speed levels are split by
 * worker, moved to worker ids and at last summed into one level per node. Each of these stages
 * reads what the one before has saved, so their order is fixed.
 */
#include "engine/base/Clock.h"
#include "framework/SaveDataHelper.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/pass/PassProperties.h"
#include "game/quests/QuestProperties.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/StateProperties.h"
#include "game/start/upgrades/OldProperties.h"
#include "game/start/upgrades/SaveUpgrade.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;
using Levels = engine::OrderedMap<std::string, int>;
using Keys = std::vector<std::string_view>;

// ---- the nodes that a player owns, and their levels

// For plans of a store that changed: who owned one node of the old plan gets others of the new one.
class NodePlan {
 public:
  bool Owns(std::string_view node) const { return Contains(nodes_, node); }
  // Keeps "no level" apart from level 0, as Add treats the two differently: 0 is written, while
  // none leaves the level alone.
  std::optional<int> LevelOf(std::string_view node) const {
    const int* level = levels_.Find(node);
    return level ? std::optional(*level) : std::nullopt;
  }
  // Without a level, they keep those that they have.
  void Add(const Keys& nodes, std::optional<int> level) {
    for (const std::string_view node : nodes) {
      AddOnce(nodes_, node);
      // Overwrites a level that the node had before, even a higher one.
      if (level) levels_[node] = *level;
    }
  }
  // Sees what earlier calls on the same plan have added, so calls can build on one another and
  // their order counts.
  void AddFor(std::string_view owned, const Keys& nodes) {
    if (Owns(owned)) Add(nodes, LevelOf(owned));
  }
  // Until this is called, the save knows nothing of the plan.
  void Save() const {
    Saved::PlayerProperties.Set(nodes_);
    Saved::UnlockNodeLevel.Set(levels_);
  }

 private:
  // Both are copies from the moment the plan is made. Whatever else changes these two entries
  // before Save is overwritten by it.
  std::vector<std::string> nodes_ = Saved::PlayerProperties();
  framework::SerializableDictionary<std::string, int> levels_ = Saved::UnlockNodeLevel();
};

struct StoreNode {
  MapName map;
  std::string_view node;  // which opens the next store, and doesn't count
};

void CountUnlockedNodes(std::initializer_list<StoreNode> stores) {
  const std::vector<std::string> nodes = Saved::PlayerProperties();
  Saved::StoreUnlockCounts.Change([&](auto& counts) {
    for (const auto& [map, storeNode] : stores) {
      // The underscore belongs to the prefix: "1_49" gives "1_", which "10_3" doesn't start with.
      // With 1_1, 1_2, 1_49 and 10_3 owned, store 1 counts 2.
      const std::string_view prefix = storeNode.substr(0, storeNode.find('_') + 1);
      counts[map] = static_cast<int>(std::ranges::count_if(
          nodes, [&](const std::string& node) { return node.starts_with(prefix) && node != storeNode; }));
    }
  });
}

// ---- 1.3

// Whatever has a level is unlocked.
void RepairStoresAndNodes() {
  if (Saved::IsNewUser()) return;
  Saved::UnlockedMaps.Change([](auto& maps) {
    for (const auto& [map, level] : Saved::StoreLevel()) {
      // Level 0 counts as unlocked too; only a negative one doesn't. Nothing is ever taken out of
      // the lists, so a second run does no harm.
      if (level >= 0) AddOnce(maps, map);
    }
  });
  Saved::PlayerProperties.Change([](auto& nodes) {
    for (const auto& [node, level] : Saved::UnlockNodeLevel()) {
      if (level >= 0) AddOnce(nodes, node);
    }
  });
}

void UpgradeFrom10350To10351() {
  if (Saved::IsNewUser()) return;
  // Comes first, so that a 1_6 which is only known by its level brings 1_7 along as well.
  RepairStoresAndNodes();
  Saved::PlayerProperties.Change([](auto& nodes) {
    if (Contains(nodes, "1_6")) AddOnce(nodes, "1_7");
  });
}

void UpgradeFrom10351To10362() {
  if (Saved::IsNewUser()) return;
  CountUnlockedNodes({{MapName::Map1_FarmersMarket, "1_49"},
                      {MapName::Map2_Bakery, "2_32"},
                      {MapName::Map3_ClothingShop, "3_31"},
                      {MapName::Map4_Cafe, "4_31"},
                      {MapName::Map5_ArtsAndCrafts, "5_35"},
                      {MapName::Map7_CandyStore, "7_33"},
                      {MapName::Map8_SushiRestaurant, "8_36"},
                      {MapName::Map9_JewelryStore, "9_36"}});
  // Exactly 200 medals leave the flag as it is.
  if (Saved::BattlePassTrackMedals() > 200) Saved::isFirstBattlepassSkip.Set(false);
}

void UpgradeFrom10362To10394() {
  // The repairs above read these levels, so they have to run before this step empties them.
  Saved::StoreLevel.Set({});
  Saved::UnlockNodeLevel.Set({});
  Saved::ConstructingNodeEndTime.Set({});
}

// ---- 1.4

void UpdateStore1DataForSugar() {
  NodePlan plan;
  plan.AddFor("1_15", {"1_8", "1_9", "1_13", "1_14"});
  const int storeLevel = ValueOf(Saved::StoreLevel(), MapName::Map1_FarmersMarket);
  // The four nodes are put one level behind the store: at store level 2 they get 1. At level 0
  // they aren't given at all.
  if (storeLevel > 0) plan.Add({"1_34", "1_35", "1_36", "1_37"}, storeLevel - 1);
  plan.Save();
  // Counts from the saved nodes, so it has to follow Save.
  CountUnlockedNodes({{MapName::Map1_FarmersMarket, "1_49"}});
}

void KeepHigherLevels(const SavedValue<Levels>& saved, const Levels& others) {
  saved.Change([&](Levels& levels) {
    for (const auto& [node, level] : others) {
      const int* own = levels.Find(node);
      // The higher of two levels wins: 3 here and 5 there gives 5, while 5 here and 3 there stays
      // 5. A node known only to the other list is taken over.
      if (!own || *own < level) levels[node] = level;
    }
  });
}

void UpgradeFrom10401to10402() {
  KeepHigherLevels(Saved::StackLevel, Saved::RemodelStackLevel());
  KeepHigherLevels(Saved::SpeedLevel, Saved::RemodelSpeedLevel());
}

// Workers of a kind had one level for all.
void SpliWorkerUpgrades(const SavedValue<Levels>& saved) {
  // Some kinds stand for two workers, each of whom goes by a node of their own from here on. The
  // four nodes of store 1 get worker ids in the step for 1.4.11.
  static const std::vector<std::pair<std::string_view, Keys>> workers{
      {"1_Shelver", {"1_7", "1_29"}},
      {"1_Farmer", {"1_18"}},
      {"1_Baker", {"1_48"}},
      {"2_Baker", {"2_18"}},
      {"2_Shelver", {"2_31"}},
      {"3_Shelver", {"3_8"}},
      {"3_Florist", {"3_20"}},
      {"3_Tailor", {"3_30"}},
      {"4_Shelver", {"4_6", "4_24"}},
      {"4_Barista", {"4_13", "4_30"}},
      {"5_Shelver", {"5_5", "5_24"}},
      {"5_Artist", {"5_14", "5_32"}},
      {"7_Shelver", {"7_6", "7_19"}},
      {"7_CandyMan", {"7_15", "7_30"}},
      {"8_Shelver", {"8_5", "8_20"}},
      {"8_SushiChef", {"8_15", "8_33"}},
      {"9_Shelver", {"9_6", "9_20"}},
      {"9_Jeweler", {"9_16", "9_33"}},
      {"10_Shelver", {"10_9", "10_21"}},
      {"10_Farmer", {"10_20"}},
      {"10_Baker", {"10_27"}},
  };
  saved.Change([](Levels& levels) {
    for (const auto& [worker, nodes] : workers) {
      const int* level = levels.Find(worker);
      if (!level) continue;
      for (const std::string_view node : nodes) levels[node] = *level;
    }
  });
}

void UpgradeFrom10403to10404() {
  UpdateStore1DataForSugar();
  SpliWorkerUpgrades(Saved::StackLevel);
  SpliWorkerUpgrades(Saved::SpeedLevel);
}

// Hats, outfits and pets went by their types, and go by ids, which are the same numbers.
template <class Type>
void ConvertToIds(const engine::OrderedMap<Type, bool>& owned, const std::vector<Type>& notEquipped,
                  const SavedValue<engine::OrderedMap<int, bool>>& ownedIds,
                  const SavedValue<std::vector<int>>& notEquippedIds) {
  engine::OrderedMap<int, bool> ids;
  // Entries that say false are carried over as well, and the new list replaces whatever was under
  // the ids.
  for (const auto& [type, isOwned] : owned) ids[static_cast<int>(type)] = isOwned;
  ownedIds.Set(ids);
  std::vector<int> newIds;
  for (const Type type : notEquipped) newIds.push_back(static_cast<int>(type));
  notEquippedIds.Set(newIds);
}

void ConvertDailyQuestData(const SavedValue<ResourceType>& type, const SavedValue<int>& id) {
  // Without a choice for today, the id keeps its value instead of becoming the number of None.
  if (type() != ResourceType::None) id.Set(static_cast<int>(type()));
}

void UpgradeFrom10404to10405() {
  ConvertToIds(Saved::UnlockedHats(), Saved::HatsHaventEquipped(), Saved::UnlockedHeadIds,
               Saved::HeadIdHaventEquipped);
  ConvertToIds(Saved::UnlockedOutfits(), Saved::OutfitsHaventEquipped(), Saved::UnlockedOutfitIds,
               Saved::OutfitIdHaventEquipped);
  ConvertToIds(Saved::UnlockedPets(), Saved::PetsHaventEquipped(), Saved::UnlockedPetIds,
               Saved::PetIdHaventEquipped);
  Saved::SelectedOutfitId.Set(Saved::PlayerCurrentOutfit());
  Saved::SelectedPetId.Set(static_cast<int>(Saved::CurrentPetType()));
  ConvertDailyQuestData(Saved::TodayPurchaseFieldType, Saved::TodayPurchaseFieldTypeId);
  ConvertDailyQuestData(Saved::TodayPurchaseMachineType, Saved::TodayPurchaseMachineTypeId);
  ConvertDailyQuestData(Saved::TodayPurchaseStandType, Saved::TodayPurchaseStandTypeId);
}

// In a store that was built anew, no node is more than a level behind.
void UpgradeFrom10407to10408() {
  const auto storeLevels = Saved::StoreLevel();
  Saved::UnlockNodeLevel.Change([&](auto& levels) {
    for (const auto& [map, storeLevel] : storeLevels) {
      const auto nodes = MapUnlockConfigTable::GetUnlockConfigDataList(map);
      // Below level 2 there is nothing to raise. A store without a table is passed over, as its
      // nodes aren't known.
      if (storeLevel < 2 || !nodes) continue;
      for (const auto& node : *nodes) {
        if (node->BuyItemType == BuyObjectType::Store) continue;
        // In a store of level 3, a node at 1 rises to 2, while those at 2 or 3 stay. Whether the
        // node is owned isn't asked, so one that is not yet bought gets a level too.
        if (ValueOf(levels, node->NodeKey) < storeLevel - 1) levels[node->NodeKey] = storeLevel - 1;
      }
    }
  });
}

void UpgradeFrom10408to10409() {
  constexpr std::string_view kEvent = "RedozoZuriro1000";
  auto& store = framework::SaveDataHelper::Instance();
  const engine::DateTime now = engine::Clock::UtcNow();
  const auto fullAfter = engine::TimeSpan::FromHours(20);
  // Without a saved time, the energy counts as filling for exactly 20 hours, which the >= below
  // accepts as full. Both places use the same now; a second look at the clock could differ.
  const auto energySince = store.GetDateTime(std::string(kEvent) + "_energy", now - fullAfter);
  // Only full energy gets a time: after 5 hours nothing is written.
  if (now - energySince >= fullAfter) store.SetDateTime(std::string(kEvent) + "_lastEnergyFullTime", now);
}

// ---- 1.4.11: stores 1 to 3 have new plans, and their workers are hired in an office

void ConvertStore1WorkerData() {
  constexpr std::pair<std::string_view, std::string_view> kWorkers[] = {
      {"1_7", "1_1000"}, {"1_18", "1_1001"}, {"1_29", "1_1002"}, {"1_48", "1_1003"}};
  std::vector<std::string> nodes = Saved::PlayerProperties();
  Levels stackLevels = Saved::StackLevel();
  Levels speedLevels = Saved::SpeedLevel();
  for (const auto& [node, worker] : kWorkers) {
    if (!Contains(nodes, node)) continue;
    // The worker is added and the old node stays owned; only the levels move from one to the
    // other.
    AddOnce(nodes, worker);
    for (Levels* levels : {&stackLevels, &speedLevels}) {
      if (const int* level = levels->Find(node)) (*levels)[worker] = *level;
      levels->Remove(node);
    }
  }
  Saved::PlayerProperties.Set(nodes);
  Saved::StackLevel.Set(stackLevels);
  Saved::SpeedLevel.Set(speedLevels);
}

void MergeOldUpgradeLevelData() {
  framework::SerializableDictionary<std::string, int> sums;
  // Speed 3 and stack 2 give a node level of 5.
  for (const Levels& levels : {Saved::SpeedLevel(), Saved::StackLevel()}) {
    for (const auto& [node, level] : levels) sums[node] += level;
  }
  for (const auto& worker : HRWorkerConfig::Instance().AllWorkerData()) {
    // For workers the sum is held to their highest total, so this needs the worker ids that
    // ConvertStore1WorkerData has put in. Workers without a level get no entry.
    if (int* level = sums.Find(worker->ID())) *level = std::min(*level, worker->TotalLevel());
  }
  Saved::NodeUpgradeLevel.Set(sums);
}

void UpgradeStore123Data() {
  NodePlan plan;
  // Runs downwards so that one pass fills the whole row: 1_10 brings 1_9, which then brings 1_8,
  // down to 1_1. Upwards, each owned node would bring only the one before it. If 1_10 has level 2,
  // all of them end at 2.
  for (int node = 48; node > 1; --node) {
    plan.AddFor("1_" + std::to_string(node), {"1_" + std::to_string(node - 1)});
  }
  plan.AddFor("2_6", {"2_5"});
  // The later lines may set the same nodes again: for an owner of 2_9 and 2_23, the level of 2_23,
  // if it has one, decides for 2_11 and 2_34.
  plan.AddFor("2_9", {"2_11", "2_34"});
  plan.AddFor("2_11", {"2_34"});
  plan.AddFor("2_13", {"2_14"});
  plan.AddFor("2_19", {"2_33"});
  plan.AddFor("2_23", {"2_11", "2_34"});
  plan.AddFor("2_29", {"2_33"});
  plan.AddFor("3_9", {"3_43"});
  plan.AddFor("3_14", {"3_13"});
  plan.AddFor("3_18", {"3_41", "3_27", "3_26"});
  plan.AddFor("3_28", {"3_42", "3_25"});
  plan.Save();
  // In the new plan of store 1, the node left out of the count is 1_67 and no longer 1_49.
  CountUnlockedNodes({{MapName::Map1_FarmersMarket, "1_67"},
                      {MapName::Map2_Bakery, "2_32"},
                      {MapName::Map3_ClothingShop, "3_31"}});
}

void UpgradeFrom10410to10411() {
  // Has to come before the new plans, which give away all lower nodes of store 1. Otherwise an
  // owner of 1_30 who never had 1_29 would get its worker too.
  ConvertStore1WorkerData();
  MergeOldUpgradeLevelData();
  UpgradeStore123Data();
}

// Two functions stand here directly and are also called by later steps, so a change to them
// affects both versions.
constexpr SaveUpgrade kUpgrades[] = {
    {SaveDataVersion::v_1_3_47, &RepairStoresAndNodes},
    {SaveDataVersion::v_1_3_51, &UpgradeFrom10350To10351},
    {SaveDataVersion::v_1_3_62, &UpgradeFrom10351To10362},
    {SaveDataVersion::v_1_3_94, &UpgradeFrom10362To10394},
    {SaveDataVersion::v_1_4_00, &UpdateStore1DataForSugar},
    {SaveDataVersion::v_1_4_02, &UpgradeFrom10401to10402},
    {SaveDataVersion::v_1_4_04, &UpgradeFrom10403to10404},
    {SaveDataVersion::v_1_4_05, &UpgradeFrom10404to10405},
    {SaveDataVersion::v_1_4_08, &UpgradeFrom10407to10408},
    {SaveDataVersion::v_1_4_09, &UpgradeFrom10408to10409},
    {SaveDataVersion::v_1_4_11, &UpgradeFrom10410to10411},
};

}  // namespace

const std::span<const SaveUpgrade> kUpgradesTo1_4 = kUpgrades;

}  // namespace game

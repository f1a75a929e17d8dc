/*
 * Brings saves from 1.0 to the form of 1.2.30. The steps gather levels and flags that had a key
 * per node or map into single entries, pay the player back for a store that was taken out, and set
 * flags for features that a player has evidently reached already. The refund relies on the levels
 * having been gathered before, so the order in kUpgrades matters. Keys are handled directly
 * through Store() where a property would do more than read or write.
 */
#include <numeric>

#include "framework/SaveDataHelper.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/rankings/RankingProperties.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/Purse.h"
#include "game/save/StateProperties.h"
#include "game/start/upgrades/OldProperties.h"
#include "game/start/upgrades/SaveUpgrade.h"
#include "game/store/StoreProperties.h"
#include "game/tables/GameConfigTable.h"
#include "game/tutorial/TutorialProperties.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;
using Levels = engine::OrderedMap<std::string, int>;

framework::SaveDataHelper& Store() {
  return framework::SaveDataHelper::Instance();
}

// Nobody plays yet who would have to be told, so this is no matter for the property.
void LeaveMap(MapName gone, MapName instead) {
  // Only a player who stands in the gone map is moved; whoever is elsewhere, or has no map saved,
  // stays as is.
  const std::string_view key = Saved::CurrentMap.key;
  if (Store().GetEnum(key, MapName::None) == gone) Store().SetEnum(key, instead);
}

void UpgradeFrom10020To10200() {
  LeaveMap(MapName::Map8_SushiRestaurant, MapName::Map7_CandyStore);
  // Ids up to 15 are kept; 16 and above fall back to 0.
  if (Saved::SelectedHatId() > 15) Saved::SelectedHatId.Set(0);
}

// ---- keys that had a node or a map in their names

// "StackLevel1_7" becomes the entry "1_7" of "StackLevel".
void GatherNodeLevels(const SavedValue<Levels>& saved) {
  saved.Change([&](Levels& levels) {
    for (const std::string& key : Store().GetFullSaveData().Keys()) {
      // The gathered entry's own key begins with the same word. Without the first check it would
      // be taken for a node with an empty name and deleted.
      if (key == saved.key || !key.starts_with(saved.key)) continue;
      levels[key.substr(saved.key.size())] = Store().GetInt(key, 0);
      Store().DeleteKey(key);
    }
  });
}

void UpgradeFrom10203To10204() {
  if (Contains(Saved::PlayerProperties(), "1_12")) Saved::IsLeaderboardUnlocked.Set(true);
  GatherNodeLevels(Saved::StackLevel);
  GatherNodeLevels(Saved::SpeedLevel);

  auto isRewardComplete = Saved::CompleteRewardMap();
  auto isMoneyTaken = Saved::IsStartUpMoneyToken();
  for (int store = 0; store <= static_cast<int>(MapName::Map10_EggSandwichStore); ++store) {
    const auto map = static_cast<MapName>(store);
    const std::string rewardKey = "COMPLETE_REWARD " + engine::EnumText(map);
    // A store without the old key keeps what the new entry says about it, instead of being set to
    // false.
    if (Store().HasKey(rewardKey)) isRewardComplete[map] = Store().GetBool(rewardKey, false);
    Store().DeleteKey(rewardKey);
    // The result of DeleteKey tells whether the flag was there. Its value needn't be read, as the
    // step for 0.3.2 writes only true.
    if (Store().DeleteKey(engine::EnumText(map) + "IsStartMoneyTaken")) AddOnce(isMoneyTaken, map);
  }
  Saved::CompleteRewardMap.Set(isRewardComplete);
  Saved::IsStartUpMoneyToken.Set(isMoneyTaken);
}

// ---- a store that is gone, and what the player had paid for it

constexpr MapName kGoneStore = MapName::Map6_FastFoodRestaurant;

// What the first levels of a node cost. Some were to be had for a video, whose price is below 0.
int TakeLevels(Levels& levels, const std::string& node, const std::vector<int>& prices) {
  // The level is kept between 0 and the number of prices, so that the sum can't run past the list.
  // With prices 100, -1 and 300, level 2 gives 100, and level 5 gives 400.
  const size_t level = std::min<size_t>(std::max(0, ValueOf(levels, node)), prices.size());
  levels.Remove(node);
  return std::accumulate(prices.begin(), prices.begin() + static_cast<std::ptrdiff_t>(level), 0,
                         [](int sum, int price) { return AddWithin(0, sum, std::max(0, price)); });
}

// Without its tables, which say what the nodes cost, the player keeps the nodes.
void RefundGoneStore() {
  const auto upgradeRows = MapUpgradeConfigTable::GetUpgradeConfigDataList(kGoneStore);
  const auto unlockRows = MapUnlockConfigTable::GetUnlockConfigDataList(kGoneStore);
  if (!upgradeRows || !unlockRows) return;
  int refund = 0;
  // All changes are made to copies and written back together at the end.
  std::vector<std::string> nodes = Saved::PlayerProperties();
  Levels stackLevels = Saved::StackLevel();
  Levels speedLevels = Saved::SpeedLevel();
  for (const auto& row : *upgradeRows) {
    // Ownership is looked up in the list from which the next loop erases the nodes, so the levels
    // have to be paid back first.
    if (!Contains(nodes, row->nodeKey)) continue;
    refund = AddWithin(0, refund, TakeLevels(stackLevels, row->nodeKey, row->stackRequires));
    refund = AddWithin(0, refund, TakeLevels(speedLevels, row->nodeKey, row->speedRequires));
  }
  for (const auto& row : *unlockRows) {
    // The price is added only if the node was really in the list, so nodes never bought bring
    // nothing.
    if (std::erase(nodes, row->NodeKey) > 0) refund = AddWithin(0, refund, std::max(0, row->BasePrice));
  }
  Saved::StackLevel.Set(stackLevels);
  Saved::SpeedLevel.Set(speedLevels);
  Saved::PlayerProperties.Set(nodes);
  Saved::Money.Set(AddWithin(0, Saved::Money(), refund));
}

void UpgradeFrom10209To10220() {
  LeaveMap(kGoneStore, MapName::Map5_ArtsAndCrafts);
  // Once the map is erased, this block can't pay a second time. The map goes even where missing
  // tables kept the refund from happening.
  if (Contains(Saved::UnlockedMaps(), kGoneStore)) {
    RefundGoneStore();
    Saved::UnlockedMaps.Change([](auto& maps) { std::erase(maps, kGoneStore); });
  }
  // There was a single pet, with one flag for it. It becomes an entry among the pets, and also one
  // of those not yet worn.
  if (Saved::PetAvailable()) {
    Saved::UnlockedPets.Change([](auto& pets) { pets[PetTypes::TabbyCat] = true; });
    Saved::PetsHaventEquipped.Change([](auto& pets) { AddOnce(pets, PetTypes::TabbyCat); });
    if (Saved::CurrentPetType() == PetTypes::none) Saved::EnableShowPet.Set(true);
  }
  Saved::UnlockedHats.Change([](auto& hats) { hats[HatType::NoHat] = true; });
  // Compares by the order of the tutorial steps: whoever is past this one has taken the money.
  // Putting steps into the enum elsewhere would change the outcome.
  if (Saved::CurrentTutorialGuide() > TutorialGuideStep::CollectMoneyFromChasRegister) {
    Saved::IsTakenMoneyFromCashRegister.Set(true);
  }
  if (Contains(Saved::UnlockedMaps(), MapName::Map2_Bakery)) Saved::IsFirstEnterStore2.Set(false);
  if (!Saved::IsFirstTimeChangeName()) Saved::PlayerName.Set(Saved::TownName());
}

void UpgradeFrom10221To10222() {
  // The property would make a name up.
  if (Store().GetString(Saved::PlayerName.key, "").empty()) Saved::IsFirstTimeChangeName.Set(true);
  // The step for 1.4.5 copies this into the new outfit id, so a save that goes through both at
  // once ends up with 0.
  Saved::PlayerCurrentOutfit.Set(0);
  const PetTypes pet = Saved::CurrentPetType();
  // A pet other than the tabby cat is put away, but stays among the unlocked ones.
  if (pet != PetTypes::none && pet != PetTypes::TabbyCat) Saved::CurrentPetType.Set(PetTypes::none);
}

void UpgradeFrom10223To10230() {
  // Sets the flag but never clears it, so a quest that was unlocked before stays so.
  if (GameConfigTable::CanShowDailyQuest()) Saved::IsDailyQuestUnlocked.Set(true);
}

constexpr SaveUpgrade kUpgrades[] = {
    {SaveDataVersion::v_1_2_0, &UpgradeFrom10020To10200},
    {SaveDataVersion::v_1_2_2},
    {SaveDataVersion::v_1_2_4, &UpgradeFrom10203To10204},
    {SaveDataVersion::v_1_2_20, &UpgradeFrom10209To10220},
    {SaveDataVersion::v_1_2_22, &UpgradeFrom10221To10222},
    {SaveDataVersion::v_1_2_30, &UpgradeFrom10223To10230},
};

}  // namespace

// Points at the array above, which lasts as long as the program and so may be read at any time
// after start.
const std::span<const SaveUpgrade> kUpgradesTo1_2 = kUpgrades;

}  // namespace game

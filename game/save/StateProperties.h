/*
 * Declares the saved values for currencies, stores, nodes, hats, outfits and pets, each bound to
 * its key in the save, with a few functions for what is looked up by node or store. As inline
 * constants they are one object each for the whole program. Numbers are read from the store at
 * each call, while lists and maps stay in memory once read. A value is found again by its key
 * alone, so a variable can be renamed freely but its key cannot.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "framework/SerializableContainers.h"
#include "game/save/SavedValue.h"
#include "game/terms/MapName.h"
#include "game/terms/PetTypes.h"

// What SaveDataManager works with: who changes it does so there, where there is an operation for it.
namespace game::PlayerPrefsProperties {

// ---- currencies; what was spent is 0 or less
inline const SavedValue<int> Money{"Money"};
inline const SavedValue<int> Gem{"Gem"};
inline const SavedValue<int> RvTicket{"RvTicket"};
inline const SavedValue<int> NanoToken{"NanoToken"};
inline const SavedValue<int> TotalMoneyGained{"TotalMoneyGained"};
// A negative total is read back unchanged, because only ints inside lists and maps are raised to
// 0.
inline const SavedValue<int> TotalMoneySpent{"TotalMoneySpent"};
inline const SavedValue<int> TotalRvTicketGained{"TotalRvTicketGained"};
inline const SavedValue<int> TotalRvTicketSpent{"TotalRvTicketSpent"};
inline const SavedValue<int> TotalGemGained{"TotalGemGained"};
inline const SavedValue<int> TotalGemSpent{"TotalGemSpent"};

// ---- maps and stores
inline const SavedValue<std::vector<MapName>> UnlockedMaps{
    "UnlockedMaps", [] { return std::vector{MapName::Map1_FarmersMarket}; }, SavedIn::OwnFile};
// Being ints in a map, counts below 0 in the file are read as 0.
inline const SavedValue<framework::SerializableDictionary<MapName, int>> StoreUpgradeCounts{
    "StoreUpgradeCounts", SavedIn::OwnFile};
inline const SavedValue<framework::SerializableDictionary<MapName, bool>> CompleteRewardMap{
    "CompleteRewardMap", SavedIn::OwnFile};
inline const SavedValue<framework::SerializableDictionary<MapName, bool>> IsCarDeliveryCameraPanDone{
    "IsCarDeliveryCameraPanDone", SavedIn::OwnFile};
// Holds a list of maps, not a yes or no, and is saved under a key that differs from its name.
inline const SavedValue<std::vector<MapName>> IsStartUpMoneyToken{"IsStartMoneyTaken2", SavedIn::OwnFile};
// HasStartMoney goes by the length of this list, so an entry added twice counts twice.
inline const SavedValue<std::vector<std::string>> StartMoneyPackPickedList{"StartMoneyPackPickedList",
                                                                           SavedIn::OwnFile};
// Passes reading without repair: neither its int keys nor its int64_t values are checked.
inline const SavedValue<engine::OrderedMap<int, int64_t>> StoreIncomeCollectedTime{"StoreIncomeCollectedTime",
                                                                                   SavedIn::OwnFile};
// The key differs from the name here too, and has to stay as it is for saved values to be found.
inline const SavedValue<framework::SerializableDictionary<MapName, int>> StoreMinCollectedMoney{
    "StoreMinCollectIncome", SavedIn::OwnFile};
// Gives a default DateTime until one has been saved.
inline const SavedValue<engine::DateTime> LastLogoutTime{"LastLogoutTime"};

// ---- nodes, by their keys
inline const SavedValue<std::vector<std::string>> PlayerProperties{"PlayerProperties", SavedIn::OwnFile};
inline const SavedValue<engine::OrderedMap<std::string, int>> ProducedItemNums{"ProducedItemNums",
                                                                               SavedIn::OwnFile};
inline const SavedValue<engine::OrderedMap<std::string, int>> RemainAmounts{"RemainAmounts",
                                                                            SavedIn::OwnFile};
inline const SavedValue<engine::OrderedMap<std::string, int>> MoneyOnCashRegister{"MoneyOnCashRegister",
                                                                                  SavedIn::OwnFile};
inline const SavedValue<framework::SerializableDictionary<std::string, int>> NodeWatchedRvCount{
    "NodeWatchedRvCount", SavedIn::OwnFile};
// Lies in the main file, unlike the other values of nodes here, so a change to it is written along
// with everything else there.
inline const SavedValue<framework::SerializableDictionary<std::string, int>> NodeUpgradeLevel{
    "NodeUpgradeLevel"};
// Ask GetStackLevel for a single node: it also handles a missing entry and the upper limit, which
// this map doesn't.
inline const SavedValue<engine::OrderedMap<std::string, int>> StackLevel{"StackLevel", SavedIn::OwnFile};
inline const SavedValue<engine::OrderedMap<std::string, int>> SpeedLevel{"SpeedLevel", SavedIn::OwnFile};

// ---- hats, which are also called heads, outfits and pets; 999 stands for none
inline const SavedValue<int> SelectedHatId{"SelectedHatIndex"};
// Has 999 open from the start, so that wearing no hat is a choice too. The default counts only
// while nothing is saved: a saved map isn't merged with it, so an entry added here later doesn't
// reach a player who already has one.
inline const SavedValue<engine::OrderedMap<int, bool>> UnlockedHeadIds{
    "UnlockedHeadIds", [] {
      return engine::OrderedMap<int, bool>{{0, true}, {999, true}};
    }};
inline const SavedValue<std::vector<int>> HeadIdHaventEquipped{"HeadIdHaventEquipped"};
inline const SavedValue<int> SelectedOutfitId{"SelectedOutfitId"};
// Has no entry for 999, unlike the hats; it opens outfit 0, which is what SelectedOutfitId gives
// when nothing is saved.
inline const SavedValue<engine::OrderedMap<int, bool>> UnlockedOutfitIds{
    "UnlockedOutfitIds", [] {
      return engine::OrderedMap<int, bool>{{0, true}};
    }};
inline const SavedValue<std::vector<int>> OutfitIdHaventEquipped{"OutfitIdHaventEquipped"};
// The default has to be named, as an int would otherwise start at 0, which doesn't stand for none.
inline const SavedValue<int> SelectedPetId{"SelectedPetId", 999};
// Starts empty, which fits the 999 in SelectedPetId.
inline const SavedValue<engine::OrderedMap<int, bool>> UnlockedPetIds{"UnlockedPetIds"};
inline const SavedValue<std::vector<int>> PetIdHaventEquipped{"PetIdHaventEquipped"};
// A saved number that PetTypes doesn't know is read as none as well.
inline const SavedValue<PetTypes> CurrentPetType{"CurrentPetType", PetTypes::none};
inline const SavedValue<bool> EnableShowPet{"EnableShowPet"};

// ---- the levels of one node; 0 when it has none
int GetStackLevel(const std::string& nodeKey);
void SetStackLevel(const std::string& nodeKey, int level);
int GetSpeedLevel(const std::string& nodeKey);
void SetSpeedLevel(const std::string& nodeKey, int level);

// ---- a value of one store
std::string GetStoreIncomeKey(MapName map);
// Goes straight to the store under a key made from the map, so nothing is kept in memory or
// repaired as with SavedValue. Gives 0 when nothing is saved.
float GetStoreIncome(MapName map);
void SetStoreIncome(MapName map, float income);

// Whether he has had all bills of it, in this run or an earlier one.
bool HasStartMoney();
// Raising this would make HasStartMoney false again for players whose saved list ends at 15
// entries.
inline constexpr int kStartMoneyBills = 15;

}  // namespace game::PlayerPrefsProperties

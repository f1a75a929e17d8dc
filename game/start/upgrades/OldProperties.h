/*
 * Gives typed access to entries that old saves hold, each tied to the key under which it was
 * written. The upgrade steps read them to carry their content over to newer entries, and write
 * some of them too, where one step leaves what a later one picks up. Keys, value types and the
 * place of storage have to stay as they are, or what an old save holds would no longer be found.
 */
#pragma once

#include <vector>

#include "framework/SerializableContainers.h"
#include "game/save/SavedValue.h"
#include "game/terms/HatType.h"
#include "game/terms/MapName.h"
#include "game/terms/OutfitType.h"
#include "game/terms/PetTypes.h"
#include "game/terms/ResourceType.h"

// What older versions wrote, for the upgrade of their saves.
namespace game::PlayerPrefsProperties {

// The key differs from the name in the code. The 0.3.2 step turns this list into one flag per
// store, whose keys end in the same words but are entries of their own.
inline const SavedValue<std::vector<bool>> IsStartUpMoneyReceived{"IsStartMoneyTaken"};
inline const SavedValue<framework::SerializableDictionary<MapName, int>> StoreUnlockCounts{
    "StoreUnlockCounts"};
inline const SavedValue<std::vector<int>> CurrentMartUpgradeCounts{"CurrentMartUpgradeCounts"};
inline const SavedValue<framework::SerializableDictionary<MapName, bool>> IsDailyStoreIncomeCollected{
    "IsDailyStoreIncomeCollected", SavedIn::OwnFile};
inline const SavedValue<std::vector<bool>> IsIncomeCollected{"IsStoreIncomeCollected"};
inline const SavedValue<bool> PetAvailable{"PetAvailable"};
inline const SavedValue<framework::SerializableDictionary<HatType, bool>> UnlockedHats{
    "UnlockedHat",
    [] {
      // Where the save has no such entry, these two count as unlocked.
      return framework::SerializableDictionary<HatType, bool>{{HatType::CapWhiteGreen, true},
                                                              {HatType::NoHat, true}};
    },
    SavedIn::OwnFile};
inline const SavedValue<framework::SerializableDictionary<PetTypes, bool>> UnlockedPets{"UnlockedPet"};
inline const SavedValue<framework::SerializableDictionary<OutfitType, bool>> UnlockedOutfits{
    "UnlockedOutfit",
    [] {
      return framework::SerializableDictionary<OutfitType, bool>{{OutfitType::Default, true}};
    },
    SavedIn::OwnFile};
inline const SavedValue<int> PlayerCurrentOutfit{"CurrentOutfitId"};
inline const SavedValue<std::vector<HatType>> HatsHaventEquipped{"HatsHaventEquipped"};
inline const SavedValue<std::vector<OutfitType>> OutfitsHaventEquipped{"OutfitsHaventEquipped"};
inline const SavedValue<std::vector<PetTypes>> PetsHaventEquipped{"PetsHaventEquipped"};
inline const SavedValue<std::vector<bool>> IsCustomizationUnlocked{"IsCustomizationUnlocked"};
inline const SavedValue<bool> GiveCompensationTickets{"GiveCompensationTickets"};
// None means that nothing was chosen: the conversion to ids for 1.4.5 then leaves the new entry
// alone.
inline const SavedValue<ResourceType> TodayPurchaseFieldType{"TodayPurchaseFieldType", ResourceType::None};
inline const SavedValue<ResourceType> TodayPurchaseStandType{"TodayPurchaseStandType", ResourceType::None};
inline const SavedValue<ResourceType> TodayPurchaseMachineType{"TodayPurchaseMachineType",
                                                               ResourceType::None};

}  // namespace game::PlayerPrefsProperties

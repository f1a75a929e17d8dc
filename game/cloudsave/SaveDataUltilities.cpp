#include "game/cloudsave/SaveDataUltilities.h"

#include <algorithm>
#include <array>
#include <climits>

#include "framework/SerializableContainers.h"
#include "game/cloudsave/GoneNodes.h"
#include "game/save/Collections.h"
#include "game/tables/Constant.h"
#include "game/terms/HatType.h"
#include "game/terms/MapName.h"
#include "game/terms/OutfitType.h"
#include "game/terms/PetTypes.h"

namespace game {
namespace {

using framework::SaveData;
using framework::SerializableDictionary;
using Ids = engine::OrderedMap<int, bool>;

int Compare(int64_t first, int64_t second) {
  return (second > first) - (second < first);
}

// Saves from before 1.4.5 have them by their names. Newer ones still hold those lists, as they were then.
template <class Name>
Ids GetClothes(const SaveData& save, std::string_view idKey, std::string_view oldKey, const Ids& usual) {
  if (save.HasKey(idKey) || !save.HasKey(oldKey)) return save.GetDictionary(idKey, usual);
  Ids ids;
  for (const auto& [name, isOwned] : save.Get(oldKey, SerializableDictionary<Name, bool>{})) {
    ids[static_cast<int>(name)] = isOwned;
  }
  return ids;
}

struct Wardrobe {
  explicit Wardrobe(const SaveData& save)
      : hats(GetClothes<HatType>(save, "UnlockedHeadIds", "UnlockedHat", {{0, true}})),
        outfits(GetClothes<OutfitType>(save, "UnlockedOutfitIds", "UnlockedOutfit", {{0, true}})),
        pets(GetClothes<PetTypes>(save, "UnlockedPetIds", "UnlockedPet", {})) {
    hats.Remove(Constant::NOT_EQUIPPED_ID);
  }

  Ids hats;
  Ids outfits;
  Ids pets;
};

// An event's store is forgotten when the event comes again: whoever hasn't played since then still has it,
// and is no further for that.
bool IsLasting(const std::string& node) {
  return std::atoi(node.c_str()) <= static_cast<int>(MapName::LiveEvent) && !GoneNodes().contains(node);
}

int64_t CountLastingNodes(const SaveData& save) {
  return std::ranges::count_if(save.GetList<std::string>("PlayerProperties", {}), &IsLasting);
}

// What he has spent isn't lost: whoever buys something is no poorer. Nobody counts further than a number
// goes.
int64_t EverHad(const SaveData& save, std::string_view amountKey, std::string_view spentKey) {
  return std::min<int64_t>(int64_t{save.GetInt(amountKey, 0)} - save.GetInt(spentKey, 0), INT_MAX);
}

int64_t CountUpgrades(const SaveData& save) {
  int64_t count =
      int64_t{save.GetInt("PlayerStackUppgradeLevel", 0)} + save.GetInt("PlayerSpeedUppgradeLevel", 0);
  for (const std::string_view key : {"StackLevel", "SpeedLevel"}) {
    for (const auto& [node, level] : save.GetDictionary(key, engine::OrderedMap<std::string, int>{})) {
      if (IsLasting(node)) count += std::max(0, level);
    }
  }
  return count;
}

// Of levels that never fall. On two devices he may have got as far in all, and not with the same.
template <class Key>
bool HasHigherLevel(std::string_view levels, const SaveData& save, const SaveData& other) {
  const SerializableDictionary<Key, int> none;
  const auto others = other.Get(levels, none);
  return std::ranges::any_of(save.Get(levels, none),
                             [&](const auto& own) { return own.second > ValueOf(others, own.first); });
}
bool HasBetterMachineOrStore(const SaveData& save, const SaveData& other) {
  return HasHigherLevel<std::string>("NodeUpgradeLevel", save, other) ||
         HasHigherLevel<MapName>("StoreLevel", save, other);
}

// Whoever builds a store anew has no more things than before: he buys them once more.
int64_t CountRebuilt(const SaveData& save) {
  int64_t count = 0;
  for (const auto& [map, level] : save.Get("StoreLevel", SerializableDictionary<MapName, int>{})) {
    count += level;
  }
  for (const auto& [node, level] : save.Get("UnlockNodeLevel", SerializableDictionary<std::string, int>{})) {
    if (IsLasting(node)) count += level;
  }
  return count;
}

// Its money buys things that last, and counts for his rank.
bool HasEarnedMoreInAnEvent(const SaveData& save, const SaveData& other) {
  return std::ranges::any_of(save.Keys(), [&](const std::string& key) {
    return key.ends_with("_lifetime_money") && save.GetInt(key, 0) > other.GetInt(key, 0);
  });
}

// On two devices he may have got as many, and not the same.
bool HasOther(const Ids& own, const Ids& others) {
  return std::ranges::any_of(own,
                             [&](const auto& item) { return item.second && !ValueOf(others, item.first); });
}
bool HasOtherClothes(const SaveData& save, const SaveData& other) {
  const Wardrobe own(save);
  const Wardrobe others(other);
  return HasOther(own.hats, others.hats) || HasOther(own.outfits, others.outfits) ||
         HasOther(own.pets, others.pets);
}

bool HasMore(const SaveData& save, const SaveData& other) {
  const auto had = [](const SaveData& which) {
    return std::array{EverHad(which, "Gem", "TotalGemSpent"),
                      EverHad(which, "RvTicket", "TotalRvTicketSpent"), CountUpgrades(which),
                      CountRebuilt(which)};
  };
  const auto own = had(save);
  const auto others = had(other);
  return !std::ranges::equal(own, others, std::less_equal()) || HasBetterMachineOrStore(save, other) ||
         HasOtherClothes(save, other) || HasEarnedMoreInAnEvent(save, other) ||
         SaveDataUltilities::HasMorePaid(save, other);
}

}  // namespace

bool SaveDataUltilities::HasMorePaid(const SaveData& save, const SaveData& other) {
  constexpr std::string_view kCount = "HardCurrencyPurchaseCount";
  if (save.GetInt(kCount, 0) > other.GetInt(kCount, 0)) return true;
  const auto known = other.GetList<std::string>("GrantedPayments", {});
  return std::ranges::any_of(
      save.GetList<std::string>("GrantedPayments", {}),
      [&](const std::string& payment) { return std::ranges::count(known, payment) == 0; });
}

int SaveDataUltilities::GetCustomizationNum(const SaveData& save) {
  const Wardrobe wardrobe(save);
  const auto hats = std::ranges::count_if(wardrobe.hats, [](const auto& hat) { return hat.second; });
  return static_cast<int>(hats + wardrobe.outfits.size() + wardrobe.pets.size());
}

int SaveDataUltilities::GetUnlockMapNum(const SaveData& save) {
  return static_cast<int>(save.GetList<MapName>("UnlockedMaps", {MapName::Map1_FarmersMarket}).size());
}

int SaveDataUltilities::GetUnlockNodeNum(const SaveData& save) {
  return static_cast<int>(save.GetList<std::string>("PlayerProperties", {}).size());
}

bool SaveDataUltilities::CheckIfEmptySaveData(const SaveData& save, int littleMoney) {
  return GetUnlockNodeNum(save) == 0 && save.GetInt("Money", 0) <= littleMoney && !HasMore(save, {});
}

int SaveDataUltilities::CompareCustomizationNum(const SaveData& first, const SaveData& second) {
  return Compare(GetCustomizationNum(first), GetCustomizationNum(second));
}
int SaveDataUltilities::CompareUnlockMaps(const SaveData& first, const SaveData& second) {
  return Compare(GetUnlockMapNum(first), GetUnlockMapNum(second));
}
int SaveDataUltilities::CompareUnlockNodes(const SaveData& first, const SaveData& second) {
  return Compare(CountLastingNodes(first), CountLastingNodes(second));
}
int SaveDataUltilities::CompareMoney(const SaveData& first, const SaveData& second) {
  return Compare(EverHad(first, "Money", "TotalMoneySpent"), EverHad(second, "Money", "TotalMoneySpent"));
}

bool SaveDataUltilities::IsAhead(const SaveData& save, const SaveData& other) {
  const auto [least, most] = std::minmax({CompareCustomizationNum(save, other),
                                          CompareUnlockMaps(save, other), CompareUnlockNodes(save, other)});
  const bool isEven = least == 0 && most == 0;
  return least < 0 || (isEven && CompareMoney(save, other) < 0) || HasMore(save, other);
}

bool SaveDataUltilities::HasAnyMore(const SaveData& save, const SaveData& other) {
  return IsAhead(save, other) || CompareMoney(save, other) < 0;
}

int SaveDataUltilities::CompareSaveData(const SaveData& first, const SaveData& second) {
  const bool isFirstAhead = IsAhead(first, second);
  if (isFirstAhead && IsAhead(second, first)) return 0;
  return isFirstAhead ? -1 : 1;
}

}  // namespace game

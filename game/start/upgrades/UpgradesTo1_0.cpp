/*
 * Brings saves from the 0.x forms up to that of 1.0.16, with one small function for each change of
 * form, listed in kUpgrades in the order in which they have to run. The steps build on one
 * another: lists that 0.3.0 sets up are lengthened for 0.3.1 and turned into entries by map for
 * 0.3.2. They share no state but the save, which they reach through properties or, for keys that
 * are put together from names, through Store(). Several of them leave new users out.
 */
#include "engine/base/Json.h"
#include "framework/BvDebug.h"
#include "framework/SaveDataHelper.h"
#include "game/growth/GrowthProperties.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/Purse.h"
#include "game/save/StateProperties.h"
#include "game/services/RateMeHelper.h"
#include "game/shop/ShopProperties.h"
#include "game/start/upgrades/OldProperties.h"
#include "game/start/upgrades/SaveUpgrade.h"

namespace game {
namespace {

using framework::BvDebug;
namespace Saved = PlayerPrefsProperties;

framework::SaveDataHelper& Store() {
  return framework::SaveDataHelper::Instance();
}

bool IsNodeOwned(std::string_view key) {
  return Contains(Saved::PlayerProperties(), key);
}

// ---- 0.2

void UpgradeFrom00100To00211() {
  // All money ever gained is what is left plus what was spent: 300 in hand and 700 spent add 1000.
  // As this is added to the old value, a second run would count it twice.
  Saved::TotalMoneyGained.Change([](int& gained) {
    gained = AddWithin(0, gained, Saved::Money());
    gained = AddWithin(0, gained, Saved::TotalMoneySpent());
  });
}

// Only the money outlives this step. It has to be read before DeleteAll, which also takes away
// what the step for 0.2.11 has just counted.
void UpgradeFrom00214To00215() {
  const int money = Saved::Money();
  Store().DeleteAll();
  Saved::Money.Set(money);
}

void UpgradeFrom00225To00226() {
  // The key still has the long form here; the step for 0.3.4 shortens it to "1_26". A save without
  // the entry doesn't get one.
  Saved::ProducedItemNums.Change([](auto& counts) {
    if (int* count = counts.Find("Map1_FarmersMarket1_26")) *count = std::min(*count, 12);
  });
}

// ---- 0.3

void UpgradeFrom00227To00300() {
  // Only ever lengthened, since resizing a longer list to 8 would cut flags off.
  Saved::IsCustomizationUnlocked.Change([](auto& unlocked) {
    if (unlocked.size() < 8) unlocked.resize(8);
  });
  if (IsNodeOwned("1_6")) Saved::IsRollingOfferUnlocked.Set(true);
  if (Saved::IsNewUser()) return;

  constexpr size_t kStores = 11;
  Saved::IsIncomeCollected.Set(std::vector<bool>(kStores));
  std::vector<bool> isMoneyTaken(kStores);
  isMoneyTaken[0] = true;
  Saved::IsStartUpMoneyReceived.Set(isMoneyTaken);
  std::vector<int> upgradeCounts(kStores);
  // The first store's count is taken from the user's level, but at most 48: level 60 gives 48. The
  // other ten stores start at 0.
  upgradeCounts[0] = std::min(Saved::UserLevel(), 48);
  Saved::CurrentMartUpgradeCounts.Set(upgradeCounts);
}

// Works the tutorial step out from what was done: fewer than 10 money packs picked up means
// picking up money, otherwise node 1_1 decides between unlocking it and being finished.
void UpdateTutorialGuide() {
  constexpr size_t kMoneyPacks = 10;
  if (Saved::StartMoneyPackPickedList().size() < kMoneyPacks) {
    Saved::CurrentTutorialGuide.Set(TutorialGuideStep::PickUpMoney);
  } else {
    Saved::CurrentTutorialGuide.Set(IsNodeOwned("1_1") ? TutorialGuideStep::Finished
                                                       : TutorialGuideStep::UnlockNode);
  }
}

void UpgradeFrom00300To00301() {
  if (!Saved::IsNewUser()) {
    // The lists of 11 stores from the step before grow to 17, with false or 0 for the new ones.
    const auto addStores = [](auto& list) { list.resize(list.size() + 6); };
    Saved::CurrentMartUpgradeCounts.Change(addStores);
    Saved::IsIncomeCollected.Change(addStores);
    Saved::IsStartUpMoneyReceived.Change(addStores);
  }
  if (Saved::CurrentTutorialGuide() == TutorialGuideStep::None) UpdateTutorialGuide();
}

// The upgrades of each store are as many as its nodes and their levels.
void CountStoreUpgrades() {
  framework::SerializableDictionary<MapName, int> counts;
  // Entries are made beforehand, so that a store without nodes is saved with 0, and nodes of other
  // stores find no entry to count for.
  for (int store = 0; store < 4; ++store) counts[static_cast<MapName>(store)] = 0;
  for (const std::string& node : Saved::PlayerProperties()) {
    for (auto& [map, count] : counts) {
      if (node.find(engine::Format("{0}_", static_cast<int>(map) + 1)) == std::string::npos) continue;
      // A node counts once, plus its level: "1_7" with a "StackLevel1_7" of 2 adds 3. The levels
      // still have a key per node here; they are gathered into one entry only for 1.2.4.
      count += 1 + Store().GetInt("StackLevel" + node, 0);
      break;
    }
  }
  Saved::StoreUpgradeCounts.Set(counts);
}

void UpdateStoreRelatedData() {
  CountStoreUpgrades();
  std::vector<bool> isIncomeCollected = Saved::IsIncomeCollected();
  std::vector<bool> isMoneyTaken = Saved::IsStartUpMoneyReceived();
  // Cuts the longer lists to the four stores and fills up shorter ones, so that the loop below may
  // use each index up to 3.
  isIncomeCollected.resize(4);
  isMoneyTaken.resize(4);
  Saved::IsDailyStoreIncomeCollected.Change([&](auto& isCollected) {
    for (size_t store = 0; store < 4; ++store) {
      const auto map = static_cast<MapName>(store);
      isCollected[map] = isIncomeCollected[store];
      // Written only when true. The step for 1.2.4 relies on that: it takes the mere presence of
      // the key as a yes.
      if (isMoneyTaken[store]) Store().SetBool(engine::EnumText(map) + "IsStartMoneyTaken", true);
    }
  });
}

void UpgradeFrom00301To00302() {
  if (!Saved::IsNewUser()) UpdateStoreRelatedData();
  Saved::UnlockedHats.Change([](auto& hats) {
    const std::vector<bool> unlocked = Saved::IsCustomizationUnlocked();
    // The place in the old list is the number of the hat type. The white and green cap is set
    // after the loop, as the list may hold false for it.
    for (size_t hat = 0; hat < unlocked.size(); ++hat) hats[static_cast<HatType>(hat)] = unlocked[hat];
    hats[HatType::CapWhiteGreen] = true;
  });
}

// "Map1_FarmersMarket1_26" becomes "1_26".
std::string FindNodeKey(const std::string& key) {
  // Has to come first: the only underscore here is the one after "Map4", and the general rule
  // would make "4_Cafetest" of it.
  if (key == "Map4_Cafetest") return "4_23";
  if (!key.starts_with("Map")) return key;
  const size_t underscore = key.rfind('_');
  if (underscore != std::string::npos) return key.substr(underscore - 1);
  BvDebug::LogError("Upgrader", "UpdateProducedItemNums: Error! index=-1,key=" + key);
  return key;
}

void UpgradeFrom00303To00304() {
  UpdateTutorialGuide();
  Saved::ProducedItemNums.Change([](auto& counts) {
    // Goes through a copy, because entries are removed and added on the way. Keys that are short
    // already stay untouched.
    const auto before = counts;
    for (const auto& [key, count] : before) {
      const std::string node = FindNodeKey(key);
      if (node == key) continue;
      counts.Remove(key);
      counts[node] = count;
    }
  });
}

void UpgradeFrom00304To00305() {
  Saved::ProducedItemNums.Change([](auto& counts) { counts.Remove(""); });
}

// Counts afresh from the owned nodes, so it may run again, as it does for 1.0.3. Owning "2_11" and
// "6_19" gives 2 for the first number.
void CountExpansions() {
  const auto count = [](std::initializer_list<std::string_view> nodes) {
    return static_cast<int>(std::ranges::count_if(nodes, &IsNodeOwned));
  };
  Saved::SingleMartExpansionUnlockNum.Set(count({"2_11", "6_11", "6_19", "2_22"}));
  Saved::TwoMartExpansionUnlockNum.Set(count({"1_12", "1_21", "1_31", "3_14", "3_23", "3_29", "4_10", "4_19",
                                              "4_29", "5_15", "5_25", "5_34", "7_12", "7_22"}));
}

// ---- 1.0

void UpgradeFrom10002To10003() {
  if (Saved::IsNewUser()) return;
  CountExpansions();
  RateMeHelper::Instance().UpdateRateMeCondition();
}

// The times of the last income were dates, and are ticks.
void UpgradeFrom10013To10014() {
  const auto& times = Saved::StoreIncomeCollectedTime;
  // Read as raw text, since the property under this key expects ticks and not dates.
  const auto read = engine::ReadJson(Store().GetString(times.key, "{}"));
  const auto* dates = read ? read->As<engine::Value::Map>() : nullptr;
  if (!dates) return;
  engine::OrderedMap<int, int64_t> ticks;
  for (const auto& [map, date] : *dates) {
    // A number shows that the times are ticks already. Leaving before Set keeps them all.
    if (date.As<int64_t>()) return;
    const auto store = engine::ParseNumber<int>(map);
    const auto time = engine::DateTime::Parse(date.Format());
    if (store && time) {
      ticks[*store] = time->Ticks();
    } else {
      // An entry that can't be read is logged and dropped; the others are still converted.
      BvDebug::LogWarningFormat("Upgrader", "{0}: no date for {1}: {2}", times.key, map, date);
    }
  }
  times.Set(ticks);
}

// Whoever has bought more since keeps it.
void TakeOverInHandCapacity() {
  // Taking the larger value makes a repeat harmless, and both 1.0.15 and 1.0.16 do this. With 5
  // now and 4 under the old key, 5 stays.
  Saved::PlayerUpgradeInHandCapacity.Change(
      [](int& capacity) { capacity = std::max(capacity, Store().GetInt("PlayerInHandCapacity", 3)); });
}

void UpgradeFrom10015To10016() {
  TakeOverInHandCapacity();
  if (Saved::HasNoAds()) Saved::GiveCompensationTickets.Set(true);
}

// An entry without a function has a null pointer, which has to be checked before the call.
constexpr SaveUpgrade kUpgrades[] = {
    {SaveDataVersion::v_0_2_11, &UpgradeFrom00100To00211},
    {SaveDataVersion::v_0_2_12},
    {SaveDataVersion::v_0_2_15, &UpgradeFrom00214To00215},
    {SaveDataVersion::v_0_2_19},
    {SaveDataVersion::v_0_2_26, &UpgradeFrom00225To00226},
    {SaveDataVersion::v_0_3_0, &UpgradeFrom00227To00300},
    {SaveDataVersion::v_0_3_1, &UpgradeFrom00300To00301},
    {SaveDataVersion::v_0_3_2, &UpgradeFrom00301To00302},
    {SaveDataVersion::v_0_3_4, &UpgradeFrom00303To00304},
    {SaveDataVersion::v_0_3_5, &UpgradeFrom00304To00305},
    {SaveDataVersion::v_0_3_6, &CountExpansions},
    {SaveDataVersion::v_1_0_3, &UpgradeFrom10002To10003},
    {SaveDataVersion::v_1_0_14, &UpgradeFrom10013To10014},
    {SaveDataVersion::v_1_0_15, &TakeOverInHandCapacity},
    {SaveDataVersion::v_1_0_16, &UpgradeFrom10015To10016},
};

}  // namespace

// The name is visible to other files only because the header declares it extern; a const at this
// level would otherwise be local. The span merely points at the array.
const std::span<const SaveUpgrade> kUpgradesTo1_0 = kUpgrades;

}  // namespace game

/*
 * Checks the saved values against a real save, most of them under the short name Saved. Some tests
 * set values through their own Set, others write raw numbers under the keys, as a damaged save
 * might hold them. Events are checked by a listener that writes down what it hears, in order. Keys
 * and file names are spelled out here on purpose: players' saves depend on them, so a changed name
 * has to fail.
 */
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "framework/SaveDataHelper.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/progression/ProgressionProperties.h"
#include "game/quests/QuestProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveEvents.h"
#include "game/save/StateProperties.h"
#include "game/services/SessionProperties.h"
#include "game/shop/ShopProperties.h"
#include "game/spin/SpinProperties.h"
#include "game/store/StoreProperties.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

// Each method adds to one text, so a single comparison shows what was told, how often and in which
// order. The map and the names are read again when the event comes, which shows that the new value
// is already there by then.
struct Listener : engine::Object {
  std::string story;
  void OnChangeMap() { story += engine::Format("map {0}, ", Saved::CurrentMap()); }
  void OnTableRead() { story += "levels, "; }
  void OnChangePlayerName() { story += Saved::PlayerName() + ", "; }
  void OnChangeTownName() { story += Saved::TownName() + ", "; }
};

class PlayerPrefsPropertiesTest : public framework::FrameworkTest {
 protected:
  static framework::SaveDataHelper& Store() { return framework::SaveDataHelper::Instance(); }
};

// Saves of players out there have these files.
TEST_F(PlayerPrefsPropertiesTest, TheFilesOfSplitKeysAreThoseOfOldSaves) {
  // The whole list is compared, so a value that gains or loses a file of its own fails here, as
  // does a renamed key. The order is alphabetical because the function sorts.
  EXPECT_EQ(Saved::SINGLE_SAVE_DATA_KEYS(), (std::vector<std::string>{"CompleteRewardMap",
                                                                      "IsCarDeliveryCameraPanDone",
                                                                      "IsDailyStoreIncomeCollected",
                                                                      "IsStartMoneyTaken2",
                                                                      "MoneyOnCashRegister",
                                                                      "NanoTokenShopItemIndice",
                                                                      "NanoTokenShopItemTypes",
                                                                      "NodeWatchedRvCount",
                                                                      "PlayerProperties",
                                                                      "ProducedItemNums",
                                                                      "RemainAmounts",
                                                                      "RemodelSpeedLevel",
                                                                      "RemodelStackLevel",
                                                                      "SpeedLevel",
                                                                      "StackLevel",
                                                                      "StartMoneyPackPickedList",
                                                                      "StoreIncomeCollectedTime",
                                                                      "StoreLevel",
                                                                      "StoreMinCollectIncome",
                                                                      "StoreUpgradeCounts",
                                                                      "UnlockedHat",
                                                                      "UnlockedMaps",
                                                                      "UnlockedOutfit"}));
}

TEST_F(PlayerPrefsPropertiesTest, ValuesOutlastTheRunAndDefaultsLeaveNoTrace) {
  // The save has to know which keys have files of their own before such values are read or
  // written. The second run below has to say it again.
  Store().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
  const engine::DateTime loggedOut(638400000000000000);
  EXPECT_EQ(Saved::OfflineTimer(), engine::DateTime::Max());
  EXPECT_EQ(Saved::NanoTokenItemIndices(), std::vector(6, 0));
  EXPECT_TRUE(Saved::EnableCloudSave());
  EXPECT_EQ(Saved::DailySpinResetDate(), engine::Clock::UtcNow().Date());
  // None of the reads above may write its default into the save. Otherwise a default that is
  // changed later would not reach those who have merely started the game.
  EXPECT_EQ(Store().GetFullSaveData().Keys(), std::vector<std::string>());

  // One value of each shape goes through the save: a date, a fraction, lists of enums and of
  // booleans, and maps with enum, number and text keys.
  Saved::LastLogoutTime.Set(loggedOut);
  Saved::PlayerSpeed.Set(1.25f);
  Saved::TodayQuestTypes.Set({DailyQuestType{2}, DailyQuestType{1}});
  Saved::IsTodayRewardClaimed.Set({true, false});
  Saved::BattlePassSeasonalBuffs.Set({{BattlePassRewardType{3}, 0.5f}});
  Saved::StoreIncomeCollectedTime.Set({{0, loggedOut.Ticks()}});
  Saved::SetStackLevel("1_5", 2);
  Saved::SetStackLevel("1_6", 1);
  Saved::LastRollingOfferShowingDate.Set(loggedOut);
  // Ends the run, so the answers below have to come from what was saved, not from memory.
  End();

  Store().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
  EXPECT_EQ(Saved::LastLogoutTime(), loggedOut);
  EXPECT_EQ(Saved::PlayerSpeed(), 1.25f);
  EXPECT_EQ(Saved::TodayQuestTypes(), (std::vector{DailyQuestType{2}, DailyQuestType{1}}));
  EXPECT_EQ(Saved::IsTodayRewardClaimed(), (std::vector{true, false}));
  EXPECT_EQ(*Saved::BattlePassSeasonalBuffs().Find(BattlePassRewardType{3}), 0.5f);
  EXPECT_EQ(*Saved::StoreIncomeCollectedTime().Find(0), loggedOut.Ticks());
  EXPECT_EQ(Saved::GetStackLevel("1_5"), 2);
  // Never set, unlike its two neighbours: a missing entry counts as level 0.
  EXPECT_EQ(Saved::GetStackLevel("1_7"), 0);
  // Set above as LastRollingOfferShowingDate: the two names stand for one saved value.
  EXPECT_EQ(Saved::LastDailySpinShowingDate(), loggedOut);
}

TEST_F(PlayerPrefsPropertiesTest, NumbersThatCannotBeAreNotBelieved) {
  constexpr int kLeast = std::numeric_limits<int>::min();
  constexpr int kMost = std::numeric_limits<int>::max();
  // Written by key, past the checks of the values' own Set. Both ends of int are tried, since a
  // level taken unchecked could overflow in a sum.
  Store().SetInt("Current_Map", 57);
  Store().SetInt("UnlockingStore", -3);
  Store().SetInt("UserLevel", kLeast);
  Store().SetInt("PlayerStackUppgradeLevel", kMost);
  Store().SetInt("TotalMoneySpent", -5);
  Store().SetDictionary<std::string, int>("StackLevel", {{"1_5", kLeast}, {"1_6", kMost}, {"1_7", 3}});
  Store().SetDictionary<std::string, int>("MoneyOnCashRegister", {{"1_1", -40}});
  Store().SetList<int>("UnlockedMaps", {0, 57, 1});
  Store().SetList<int>("NanoTokenShopItemIndice", {1});

  EXPECT_EQ(Saved::CurrentMap(), MapName::Map1_FarmersMarket);
  // Here a bad number means no store at all, while CurrentMap above falls back to the first one,
  // as the player has to be somewhere.
  EXPECT_EQ(Saved::UnlockingStore(), MapName::None);
  EXPECT_EQ(Saved::UserLevel(), 0);
  // The bound is looser than LevelValue::kMost, which is 10,000, so that limit can move a little
  // without breaking the test.
  EXPECT_LT(Saved::PlayerStackUpgradeLevel(), 100'000);
  // Not every number is corrected: this one comes back as it was saved, below zero.
  EXPECT_EQ(Saved::TotalMoneySpent(), -5);
  EXPECT_EQ(Saved::GetStackLevel("1_5"), 0);
  EXPECT_LT(Saved::GetStackLevel("1_6"), 100'000);
  // A sound entry next to two bad ones stays as it is.
  EXPECT_EQ(Saved::GetStackLevel("1_7"), 3);
  EXPECT_EQ(*Saved::MoneyOnCashRegister().Find("1_1"), 0);
  // A bad entry is replaced by the first map, not dropped, so the list keeps its three places and
  // the first map stands in it twice.
  EXPECT_EQ(Saved::UnlockedMaps(),
            (std::vector{MapName::Map1_FarmersMarket, MapName::Map1_FarmersMarket, MapName::Map2_Bakery}));
  // One saved entry is filled up to the six that the default has, so code that goes through six
  // places can rely on them.
  EXPECT_EQ(Saved::NanoTokenItemIndices().size(), 6u);
}

TEST_F(PlayerPrefsPropertiesTest, AnotherMapIsToldOnceItsTablesAreRead) {
  // The table has to be there before the map changes, since the "levels" in the story come from
  // its reading.
  MapUpgradeConfigTable::Instance();
  Listener listener;
  framework::EventCenter::RegisterEvent<OnChangeMapEvent, &Listener::OnChangeMap>(&listener);
  // The map is the default one already, so nothing is told, even though it was never set before.
  Saved::CurrentMap.Set(MapName::Map1_FarmersMarket);
  EXPECT_EQ(listener.story, "");
  // Registered this late so that the story holds just the readings that the changes below cause.
  framework::EventCenter::RegisterEvent<OnMapUpgradeConfigInitEvent, &Listener::OnTableRead>(&listener);
  Saved::CurrentMap.Set(MapName::Map2_Bakery);
  Saved::CurrentMap.Set(MapName::Map2_Bakery);
  Saved::CurrentMap.Set(MapName::Map1_FarmersMarket);
  // Three calls, two changes: the second Set of the bakery adds nothing. For each change the
  // levels come before the map.
  EXPECT_EQ(listener.story, "levels, map Map2_Bakery, levels, map Map1_FarmersMarket, ");
}

TEST_F(PlayerPrefsPropertiesTest, NobodyIsWithoutAName) {
  Listener listener;
  framework::EventCenter::RegisterEvent<OnChangePlayerNameEvent, &Listener::OnChangePlayerName>(&listener);
  framework::EventCenter::RegisterEvent<OnChangeTownNameEvent, &Listener::OnChangeTownName>(&listener);
  const std::string name = Saved::PlayerName();
  // "Player" has six letters and the number four digits, with zeros in front. The name is printed
  // on failure, as it is drawn at random.
  EXPECT_EQ(name.size(), 10u) << name;
  // The first reading saved the name it drew; otherwise the second would most likely draw another.
  EXPECT_EQ(Saved::PlayerName(), name);
  Saved::PlayerName.Set("Ann");
  Saved::PlayerName.Set("");
  Saved::TownName.Set("");
  // The story begins with Ann, so drawing a name told nobody. An empty name after that gives the
  // plain "Player", neither the old name nor a new number.
  EXPECT_EQ(listener.story, "Ann, Player, Nanovale, ");
}

TEST_F(PlayerPrefsPropertiesTest, WhoOwnedTheNoAdsProductHasBoughtSomething) {
  EXPECT_FALSE(Saved::HasIap());
  Saved::HasNoAds.Set(true);
  // This reading does more than check: it is what stores the purchase. Without it the last
  // expectation would fail, as setting HasNoAds alone leaves HasIap untouched.
  EXPECT_TRUE(Saved::HasIap());
  Saved::HasNoAds.Set(false);
  EXPECT_TRUE(Saved::HasIap());
}

}  // namespace
}  // namespace game

/*
 * Tests the upgrade of saves through the same sequence as a real start: register the split keys,
 * repair, then upgrade if needed. WriteSave builds the same player in the format of any given
 * version, and the tests check that his possessions come through. Others kill a forked game after
 * each write in turn, refund a removed store, empty the main file or empty a table. Calls to End
 * and StartGame stand between writing and checking, so that the results come from a new start.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "framework/Paths.h"
#include "framework/SaveDataHelper.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/start/SaveDataUpgrader.h"
#include "game/start/upgrades/OldProperties.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using framework::SaveData;
using framework::SaveDataHelper;
namespace Saved = PlayerPrefsProperties;
using Levels = engine::OrderedMap<std::string, int>;
using enum SaveDataVersion;

SaveDataHelper& Store() {
  return SaveDataHelper::Instance();
}

class SaveDataUpgraderTest : public ConfigTest {
 protected:
  SaveDataUpgraderTest() { Open(); }

  static void Open() {
    Store().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
    Store().CheckAndFixSaveData();
  }
  // As the game does it at every start, before anything reads the save.
  static void StartGame() {
    Open();
    if (SaveDataUpgrader::Instance().NeedUpgradeData()) SaveDataUpgrader::Instance().UpgradeToLatestVersion();
  }
  // Falls back to 0, not to the oldest version, so a save without the key can be told from one
  // that was marked as the oldest.
  static SaveDataVersion Version() { return Store().GetEnum("SaveDataVersion", SaveDataVersion{}); }

  engine::FakeClock clock;
};

// No key means the oldest version, so a new player runs through the steps too. They must leave him
// new, with starting possessions and without an error in the log.
TEST_F(SaveDataUpgraderTest, AFreshInstallBeginsWithTheFirstStepOfTheTutorial) {
  StartGame();
  EXPECT_EQ(Version(), v_1_4_11);
  EXPECT_EQ(Saved::CurrentTutorialGuide(), TutorialGuideStep::PickUpMoney);
  EXPECT_TRUE(Saved::IsNewUser());
  EXPECT_EQ(SaveDataManager::Instance().GetTotalCustomizationNum(), 3);
  EXPECT_EQ(Saved::PlayerProperties(), std::vector<std::string>());
  EXPECT_EQ(Saved::UnlockedMaps(), std::vector{MapName::Map1_FarmersMarket});
  EXPECT_EQ(TakeLog().find("error"), std::string::npos);
  EXPECT_FALSE(SaveDataUpgrader::Instance().NeedUpgradeData());
}

TEST_F(SaveDataUpgraderTest, OnlyAnOlderSaveIsUpgraded) {
  struct Case {
    std::string application;
    int stored;
    int after;
  };
  // The first three are upgraded and end at the application's own version, even 1.4.12, which lies
  // above the last known one. The others stay as they are: 10411 is already the latest, 10394 is
  // newer than application 1.2.0, and "1.4" and "dev" both parse to 0.
  for (const Case& expected : {Case{"1.3.62", 10350, 10362}, Case{"1.3.50", 301, 10350},
                               Case{"1.4.12", 10409, 10412}, Case{"1.5.0", 10411, 10411},
                               Case{"1.2.0", 10394, 10394}, Case{"1.4", 301, 301}, Case{"dev", 301, 301}}) {
    engine::Device::Current().applicationVersion = expected.application;
    Store().SetInt("SaveDataVersion", expected.stored);
    StartGame();
    EXPECT_EQ(static_cast<int>(Version()), expected.after) << expected.application;
    End();
  }
}

// ---- one player, as each version would have saved him

void WriteNodeLevel(SaveDataVersion version, const std::string& kind, const std::string& node, int level) {
  if (version < v_1_2_4) {
    Store().SetInt(kind + node, level);
  } else {
    auto levels = Store().GetDictionary(kind, Levels());
    levels[node] = level;
    Store().SetDictionary(kind, levels);
  }
}

void WriteSave(SaveDataVersion version) {
  // The oldest version is written without its key, which tests the fallback for a missing version.
  if (version != v_0_1_0) Store().SetEnum("SaveDataVersion", version);
  Saved::IsNewUser.Set(false);
  Saved::Money.Set(500);
  Saved::Gem.Set(12);
  Saved::UserLevel.Set(15);
  Saved::StartMoneyPackPickedList.Set(std::vector<std::string>(10, "pack"));
  Saved::UnlockedMaps.Set({MapName::Map1_FarmersMarket, MapName::Map2_Bakery});
  Saved::PlayerProperties.Set({"1_1", "1_5", "1_6", "1_7", "1_18", "2_13"});
  // Only the newest save has this node from the outset. The older ones must gain it by the
  // upgrade, as the test below expects of them.
  if (version >= v_1_4_11) Saved::PlayerProperties.Change([](auto& nodes) { nodes.push_back("1_1000"); });
  // Before v_0_3_4 the name of the map stood in front of the node's key.
  Saved::ProducedItemNums.Set({{version < v_0_3_4 ? "Map1_FarmersMarket1_5" : "1_5", 7}});

  if (version < v_1_4_11) {
    // Stack level 2 and speed level 1 must come out as node level 3, the value that the newest
    // format stores directly below.
    WriteNodeLevel(version, "StackLevel", "1_5", 2);
    WriteNodeLevel(version, "SpeedLevel", "1_5", 1);
    // Farmers had one level for all of them.
    WriteNodeLevel(version, "StackLevel", version < v_1_4_04 ? "1_Farmer" : "1_18", 2);
  } else {
    Saved::NodeUpgradeLevel.Set({{"1_5", 3}, {"1_1001", 2}});
  }

  // The test compares this time for equality after the upgrade, so the clock must not move between
  // writing and checking.
  const engine::DateTime collected = engine::Clock::UtcNow();
  if (version < v_1_0_14) {
    // The old format is JSON text with a formatted date; the later one holds ticks. Key 1 is read
    // back as Map2_Bakery in both.
    Store().SetString("StoreIncomeCollectedTime", "{\"1\":\"" + collected.Format() + "\"}");
  } else {
    Saved::StoreIncomeCollectedTime.Set({{1, collected.Ticks()}});
  }

  if (version < v_0_3_2) {
    std::vector<bool> hats(8);
    // Index 3 here, CowboyBrown in the middle format and head id 3 in the newest are the same
    // possession to the test.
    hats[3] = true;
    Saved::IsCustomizationUnlocked.Set(hats);
  } else if (version < v_1_4_05) {
    Saved::UnlockedHats.Set({{HatType::CapWhiteGreen, true}, {HatType::CowboyBrown, true}});
  } else {
    Saved::UnlockedHeadIds.Set({{0, true}, {3, true}, {999, true}});
  }
  // Three formats for one pet: a single flag, a pet type, an id. All must end as pet id 0.
  if (version < v_1_2_20) {
    Saved::PetAvailable.Set(true);
  } else if (version < v_1_4_05) {
    Saved::UnlockedPets.Set({{PetTypes::TabbyCat, true}});
  } else {
    Saved::UnlockedPetIds.Set({{0, true}});
  }
}

TEST_F(SaveDataUpgraderTest, WhoeverPlayedAnOlderVersionKeepsWhatHeOwns) {
  // Goes through the members of the enumeration, so a version added there is tested without a
  // change here.
  for (const auto& [name, value] : engine::EnumerationOf<SaveDataVersion>().Members()) {
    SCOPED_TRACE(name);
    const auto version = static_cast<SaveDataVersion>(value);
    WriteSave(version);
    End();
    StartGame();
    EXPECT_EQ(Version(), v_1_4_11);
    SaveDataManager& player = SaveDataManager::Instance();
    EXPECT_EQ(player.CurrentMoney(), 500);
    if (version >= v_0_2_15) {  // that one began anew with everything but the cash
      EXPECT_EQ(player.CurrentGem(), 12);
      EXPECT_EQ(player.UnlockedMapSaveData(), Saved::UnlockedMaps());
      EXPECT_TRUE(player.IsStoreUnlock(MapName::Map2_Bakery));
      for (const char* node : {"1_1", "1_5", "1_18", "2_13"}) {
        EXPECT_TRUE(Contains(player.PlayerPropertiesSaveData(), node)) << node;
      }
      EXPECT_TRUE(Contains(player.PlayerPropertiesSaveData(), "1_1000"));
      EXPECT_EQ(player.GetNodeLevel("1_5"), 3);
      EXPECT_EQ(player.GetNodeLevel("1_1001"), 2);
      EXPECT_EQ(ValueOf(player.ProcessorsProducedNumSaveData(), "1_5"), 7);
      EXPECT_EQ(player.GetStoreIncomeCollectedTime(MapName::Map2_Bakery), engine::Clock::UtcNow());
      EXPECT_TRUE(ValueOf(player.UnlockedHeadIds(), 3));
      EXPECT_TRUE(ValueOf(player.UnlockedPetIds(), 0));
    }
    EXPECT_EQ(TakeLog().find("error"), std::string::npos);
    // Leaves an empty save for the next version; otherwise its keys would mix with those of this
    // one.
    Store().DeleteAll();
    End();
    Open();
  }
}

// Counts finished saves and kills its own process at the chosen one. SIGKILL cannot be caught, so
// no destructor or exit handler gets to tidy up, and only what has reached the files remains.
struct Killer : engine::Object {
  int writesLeft;
  void OnSaved(framework::OnSaveFinishEvent&) {
    if (--writesLeft == 0) raise(SIGKILL);
  }
};

// False when the game is killed, which happens after so many writes.
bool SurvivesUpgrade(int writes, void (*startGame)()) {
  // The child works on a copy of the memory, so the parent's objects stay as they were; the two
  // share only the files.
  const pid_t game = fork();
  if (game == 0) {
    Killer killer;
    killer.writesLeft = writes;
    framework::EventCenter::RegisterEvent<framework::OnSaveFinishEvent, &Killer::OnSaved>(&killer);
    startGame();
    // Leaves without exit handlers or destructors, so the child does not go on as a second test
    // run.
    _exit(0);
  }
  int status = 0;
  waitpid(game, &status, 0);
  // True for a normal exit, false for an end by a signal.
  return WIFEXITED(status);
}

// Comes before all others, while the process is small: that is forked many times faster.
using SaveDataUpgraderDeathTest = SaveDataUpgraderTest;

TEST_F(SaveDataUpgraderDeathTest, AKilledUpgradeGoesOnWhereItWas) {
  WriteSave(v_1_2_4);
  End();
  const engine::ScratchFolders kept;
  const auto copy = [](const std::string& from, const std::string& to) {
    std::filesystem::remove_all(to);
    std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
  };
  copy(folders.Path(), kept.Path());
  engine::Folders::SetRoot(folders.Path());
  // One upgrade without interruption gives the result that each interrupted one must reach as
  // well.
  StartGame();
  const SaveData expected = Store().GetFullSaveData();

  std::set<SaveDataVersion> found;
  bool isOver = false;
  // Kills at the first write, then at the second, and so on, until the upgrade needs fewer writes
  // than the limit and the child survives.
  for (int writes = 1; !isOver; ++writes) {
    End();
    // The round before has left an upgraded save, so the old one is put back first.
    copy(kept.Path(), folders.Path());
    isOver = SurvivesUpgrade(writes, &StartGame);
    Open();
    // Read before the second start, while the save still shows how far the killed game had come.
    found.insert(Version());
    StartGame();
    ASSERT_TRUE(Store().GetFullSaveData().CheckEqual(expected, true)) << writes << TakeLog();
  }
  const auto& versions = engine::EnumerationOf<SaveDataVersion>().Members();
  const auto later = [](const auto& version) { return version.value > static_cast<int>(v_1_2_4); };
  // As many different versions must have turned up as there are later than v_1_2_4. Steps that
  // reached the file together would leave fewer.
  EXPECT_EQ(found.size(), std::ranges::count_if(versions, later));
}

TEST_F(SaveDataUpgraderTest, WhatWasPaidForAStoreThatIsGoneComesBackOnce) {
  // Three buildings, of which the player will own the first two. The third has high prices, so a
  // refund for something he never bought would show at once in the sum.
  Apply({{"Map6UnlockConfig",
          "pk_key,node_key,buy_item_type,price,required_node\n"
          "1,6_1,Building,100,-\n"
          "2,6_2,Building,200,6_1\n"
          "3,6_3,Building,400,6_2\n"},
         {"Map6UpgradeConfig",
          "pk_key,node_key,stack_require,stack_value,speed_require,speed_value\n"
          "1,6_2,\"10,20,40\",\"1,2,3,4\",\"-1,5\",\"1,2,3\"\n"
          "2,6_3,\"1000,2000\",\"1,2,3\",-,-\n"}});
  End();
  Open();
  WriteSave(v_1_2_4);
  Saved::CurrentMap.Set(MapName::Map6_FastFoodRestaurant);
  Saved::UnlockedMaps.Change([](auto& maps) { maps.push_back(MapName::Map6_FastFoodRestaurant); });
  Saved::PlayerProperties.Change([](auto& nodes) { nodes.insert(nodes.end(), {"6_1", "6_2"}); });
  Saved::SetStackLevel("6_2", 2);
  Saved::SetSpeedLevel("6_2", 2);
  // The second start finds the save upgraded and must not pay again: the money stays at 835.
  for (int start = 0; start < 2; ++start) {
    End();
    StartGame();
    const SaveDataManager& player = SaveDataManager::Instance();
    // The cash, the prices of 6_1 and 6_2, then the upgrades of 6_2: stack level 2 cost 10 and 20,
    // speed level 2 cost 5, as the -1 counts for nothing.
    EXPECT_EQ(player.CurrentMoney(), 500 + 100 + 200 + 10 + 20 + 5);
    EXPECT_EQ(Saved::CurrentMap(), MapName::Map5_ArtsAndCrafts);
    EXPECT_FALSE(player.IsStoreUnlock(MapName::Map6_FastFoodRestaurant));
    EXPECT_FALSE(Contains(player.PlayerPropertiesSaveData(), "6_2"));
    EXPECT_EQ(Saved::GetStackLevel("6_2"), 0);
  }
}

TEST_F(SaveDataUpgraderTest, ADamagedMainFileDoesNotCostTheStores) {
  WriteSave(v_1_4_11);
  End();
  // Empties the main file, and the version goes with it. The keys that are left all belong to
  // split files, so the save is taken for the latest and no step touches the stores.
  engine::Files::Write(framework::Paths::Combine(framework::Paths::DocumentsDirectory(), "saveData"), "");
  StartGame();
  EXPECT_TRUE(SaveDataManager::Instance().IsStoreUnlock(MapName::Map2_Bakery));
  EXPECT_TRUE(Contains(SaveDataManager::Instance().PlayerPropertiesSaveData(), "2_13"));
}

TEST_F(SaveDataUpgraderTest, AMissingTableCostsNobodyHisSave) {
  // With this table empty, the steps after v_1_3_94 must still reach the latest version and keep
  // the worker's level.
  Apply({{"HRWorkerConfig", ""}});
  End();
  Open();
  WriteSave(v_1_3_94);
  End();
  StartGame();
  EXPECT_EQ(Version(), v_1_4_11);
  EXPECT_EQ(SaveDataManager::Instance().CurrentMoney(), 500);
  EXPECT_EQ(SaveDataManager::Instance().GetNodeLevel("1_1001"), 2);
}

}  // namespace
}  // namespace game

// Copies of the save on their two roads, and what the game makes of them.

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <csignal>
#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Scenes.h"
#include "framework/BvAuthentication.h"
#include "framework/LocalBackend.h"
#include "framework/Paths.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveFiles.h"
#include "framework/SaveKeys.h"
#include "game/cloudsave/BvCloudSaveManager.h"
#include "game/cloudsave/GoogleCloudSaveManager.h"
#include "game/cloudsave/GooglePlayLogin.h"
#include "game/cloudsave/LoginToBrimvel.h"
#include "game/cloudsave/SaveDataUltilities.h"
#include "game/cloudsave/SaveExchange.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveDataVersion.h"
#include "game/save/StateProperties.h"
#include "game/stage/StageEvents.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using engine::Files;
using framework::SaveData;
using framework::SaveDataHelper;
namespace Saved = PlayerPrefsProperties;

SaveDataHelper& Store() {
  return SaveDataHelper::Instance();
}

void Open() {
  Store().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
  Store().CheckAndFixSaveData();
}

// The scenes go, as when the game starts anew.
void StartScenesAnew() {
  framework::EventCenter::PostEvent(OnChangePlaceEvent{.To = LoadSceneType::UICanvas});
  engine::Scenes::Unload(engine::Scenes::Add("gone"));
  engine::Frame::Run(0.1);
}

class CloudSaveTest : public ConfigTest {
 protected:
  CloudSaveTest() { Begin(); }

  void Begin() {
    engine::SetReachability(engine::Reachability::LocalNetwork);
    framework::LocalBackend::Start(framework::LocalBackend::Road::Direct);
    Open();
    LaunchCheck::BeforeSceneLoad();
    Start();
    GoogleCloudSaveManager::Instance().CacheLocalSaveData();
  }
  void Restart() {
    End();
    Begin();
  }
  // The same player begins on another device; what he has elsewhere stays.
  void TakeNewDevice() {
    SaveDataHelper::DeleteSaveFile();
    Restart();
  }
  // What the games account has of this device; none when there is nothing.
  static std::string ReadAccount() {
    std::string content;
    for (const std::string& file : Files::List(engine::Folders::Data() + "/games/GameSave")) {
      if (file.ends_with(".save")) content = Files::ReadBytes(file);
    }
    return content;
  }
  static void SetService(const std::string& manner) {
    Files::Write(engine::Folders::Data() + "/games.json", manner);
  }
  // As another device of the player does it.
  static void SaveElsewhere(const SaveData& save) {
    platform::GamesService::OpenWithAutomaticConflictResolution("GameSave", [&](auto, const auto& game) {
      platform::GamesService::CommitUpdate(game, {}, save.Serialize(), [](auto&&...) {});
    });
    platform::GamesService::AnswerNow();
  }

  // What came of a check: "end", "apply" or "ask", and the copy that it was about.
  template <class Manager>
  std::string Check() {
    outcome.clear();
    const auto note = [this](const char* what) {
      return [this, what](const SaveData& save, auto&&...) {
        outcome += what;
        copy = save;
      };
    };
    Manager::Instance().CheckCloudSave(note("ask"), note("apply"), [this] { outcome += "end"; });
    for (int i = 0; i < 400 && outcome.empty(); ++i) {
      clock.Advance(0.1);
      RunFrames();
    }
    return outcome;
  }
  void LogIn() {
    if (GooglePlayLogin::Instance().IsLogin()) return;
    GooglePlayLogin::Instance().Init([] {});
    for (int i = 0; i < 400 && !GooglePlayLogin::Instance().IsLogin(); ++i) RunFrames();
  }
  std::string CheckGoogle() {
    LogIn();
    const std::string result = Check<GoogleCloudSaveManager>();
    LaunchCheck::SetDone();
    return result;
  }
  std::string CheckBackend() {
    LoginToBrimvel::Instance().TryLogin();
    RunFrames(5);
    BvCloudSaveManager::Instance().CacheLocalSaveData();
    const std::string result = Check<BvCloudSaveManager>();
    LaunchCheck::SetDone();
    return result;
  }
  void Leave() {
    clock.Advance(60);
    SaveDataManager::Instance().OnApplicationPause();
  }

  engine::FakeClock clock;
  std::string outcome;
  SaveData copy;
};

// ---- both roads

std::string RandomText(engine::Random& chance) {
  static const std::vector<std::string> kParts{"a",  "\"", "\\",  "\n",   "\t", "é",
                                               "店", "🐐",  "{0}", "</b>", " "};
  std::string text;
  for (int i = chance.Range(0, 12); i > 0; --i) {
    text += kParts[static_cast<size_t>(chance.Range(0, static_cast<int>(kParts.size())))];
  }
  return text;
}

// A save with anything in it, in the main file and in files of its own.
void SetAtRandom(engine::Random& chance) {
  const auto key = [&] { return "Key" + std::to_string(chance.Range(0, 40)); };
  const auto number = [&] { return static_cast<int>(chance.Bits()); };
  for (int i = chance.Range(5, 60); i > 0; --i) {
    switch (chance.Range(0, 9)) {
      case 0: Store().SetInt(key() + "i", number()); break;
      case 1: Store().SetFloat(key() + "f", chance.Range(-1e6f, 1e6f)); break;
      case 2: Store().SetBool(key() + "b", chance.Range(0, 2) == 1); break;
      case 3: Store().SetString(key() + RandomText(chance), RandomText(chance)); break;
      case 4: Store().SetList<std::string>(key() + "l", {RandomText(chance), RandomText(chance)}); break;
      case 5: Store().SetDateTime(key() + "d", engine::DateTime(std::abs(int64_t{number()}))); break;
      case 6: Saved::StackLevel.Set({{"1_" + key(), number()}, {"x", 1}}); break;
      case 7: Saved::PlayerProperties.Change([&](auto& nodes) { nodes.push_back(key()); }); break;
      case 8: Saved::UnlockedPetIds.Set({{number(), true}, {number(), false}}); break;
    }
  }
  Saved::Money.Set(chance.Range(11, 1'000'000));
  // So that nobody brings it forward.
  Store().SetEnum("SaveDataVersion", SaveDataVersion::v_1_4_11);
  Store().SetInt("FollowedPlanChanges", 1000);
}

TEST_F(CloudSaveTest, EverySaveArrivesWholeOnBothRoads) {
  engine::Random chance(3);
  for (int round = 0; round < 60; ++round) {
    const bool isBackend = round % 2 == 1;
    const auto check = [&] { return isBackend ? CheckBackend() : CheckGoogle(); };
    ASSERT_EQ(check(), "end") << round;
    SetAtRandom(chance);
    SaveDataManager::Instance().Reinitialize();
    Leave();
    if (isBackend) BvCloudSaveManager::Instance().UploadCloudSave(0);
    RunFrames(3);
    const SaveData sent = Store().GetFullSaveData();

    TakeNewDevice();
    ASSERT_EQ(check(), "apply") << round;
    TakeLog();
    ASSERT_TRUE(copy.CheckEqual(sent, true)) << round << TakeLog();
    SaveExchange::Begin(
        copy, false, [] {}, [] { ADD_FAILURE(); });
    StartScenesAnew();
    EXPECT_TRUE(Store().GetFullSaveData().CheckEqual(sent, true)) << round << TakeLog();
    Restart();
    ASSERT_TRUE(Store().GetFullSaveData().CheckEqual(sent, true)) << round;
    ASSERT_EQ(Store().LastUpdateTimeBeforeLaunch(), sent.LastUpdateTime());
    // The next round begins with nothing anywhere.
    SaveDataHelper::DeleteSaveFile();
    Files::Delete(engine::Folders::Data() + "/games");
    for (const std::string& file : Files::List(framework::LocalBackend::Get().PathOf("")))
      Files::Delete(file);
    Restart();
  }
}

// ---- the decision

TEST_F(CloudSaveTest, OnlyAPlayerChoosesBetweenSavesThatAreEachAheadInSomething) {
  using Change = void (*)(SaveData & save);
  const Change nothing = [](SaveData&) {};
  const Change oneMoreMap = [](SaveData& save) {
    save.SetList<MapName>("UnlockedMaps", {MapName::Map1_FarmersMarket, MapName::Map2_Bakery});
  };
  const Change oneMoreHat = [](SaveData& save) {
    save.SetDictionary("UnlockedHeadIds", engine::OrderedMap<int, bool>{{0, true}, {999, true}, {4, true}});
  };
  const Change oneMoreNode = [](SaveData& save) {
    save.SetList<std::string>("PlayerProperties", {"1_1", "1_2"});
  };
  const Change eventStore =
      [](SaveData& save) {  // which the other one has forgotten, since the event is over
        save.SetList<std::string>("PlayerProperties", {"1_1", "401_1", "401_2"});
        save.SetDictionary("StackLevel", engine::OrderedMap<std::string, int>{{"401_2", 2}});
      };
  const Change richer = [](SaveData& save) { save.SetInt("Money", 900); };
  const Change otherTickets = [](SaveData& save) { save.SetInt("RvTicket", 7); };
  const Change moreGems = [](SaveData& save) { save.SetInt("Gem", 80); };
  const Change gemsSpent = [](SaveData& save) {
    save.SetInt("TotalGemSpent", -80), save.SetInt("Money", 101);
  };
  const Change upgraded = [](SaveData& save) {
    save.SetDictionary("StackLevel", engine::OrderedMap<std::string, int>{{"1_1", 2}});
  };
  const Change rebuilt = [](SaveData& save) {
    save.SetSerializableDictionary(
        "StoreLevel", framework::SerializableDictionary<MapName, int>{{MapName::Map1_FarmersMarket, 1}});
  };
  const Change pet = [](SaveData& save) {
    save.SetDictionary("UnlockedPetIds", engine::OrderedMap<int, bool>{{0, true}});
  };
  const Change outfit = [](SaveData& save) {
    save.SetDictionary("UnlockedOutfitIds", engine::OrderedMap<int, bool>{{0, true}, {5, true}});
  };
  const Change betterMachine = [](SaveData& save) {
    save.SetSerializableDictionary("NodeUpgradeLevel",
                                   framework::SerializableDictionary<std::string, int>{{"1_14", 2}});
  };
  const Change otherMachine = [](SaveData& save) {
    save.SetSerializableDictionary("NodeUpgradeLevel",
                                   framework::SerializableDictionary<std::string, int>{{"1_16", 3}});
  };
  const Change playedEvent = [](SaveData& save) { save.SetInt("RocketDiner1201_lifetime_money", 900); };
  const Change otherPayment = [](SaveData& save) {
    save.SetList<std::string>("GrantedPayments", {"second"});
    save.SetInt("Money", 200);
  };
  const Change payment = [](SaveData& save) { save.SetList<std::string>("GrantedPayments", {"first"}); };
  const Change oldHats = [](SaveData& save) {  // which nobody has written to for long
    save.SetString("UnlockedHat", R"({"keys":[1,2,3],"values":[true,true,true]})");
    save.SetDictionary("UnlockedHeadIds", engine::OrderedMap<int, bool>{{0, true}, {999, true}});
  };
  const Change oldSave = [](SaveData& save) {  // which has the same hats by their names
    save.SetString("UnlockedHat", R"({"keys":[0,4,999],"values":[true,true,true]})");
    save.SetList<std::string>("PlayerProperties", {"1_1", "1_2"});
  };
  const Change nothingAtAll = [](SaveData& save) {
    save.SetInt("Money", 0);
    save.SetList<std::string>("PlayerProperties", {});
  };
  struct Case {
    Change local;
    Change cloud;
    std::string expected;
  };
  const std::vector<Case> cases{{nothing, nothing, "end"},         {nothing, oneMoreMap, "apply"},
                                {oneMoreMap, nothing, "end"},      {nothing, oneMoreHat, "apply"},
                                {oneMoreHat, oneMoreMap, "ask"},   {oneMoreMap, oneMoreHat, "ask"},
                                {oneMoreNode, eventStore, "end"},  {eventStore, oneMoreNode, "apply"},
                                {oldHats, oneMoreNode, "apply"},   {nothing, richer, "apply"},
                                {richer, nothing, "end"},          {richer, oneMoreNode, "apply"},
                                {nothing, otherTickets, "apply"},  {nothing, gemsSpent, "apply"},
                                {nothing, nothingAtAll, "end"},    {oneMoreHat, otherTickets, "ask"},
                                {moreGems, richer, "ask"},         {moreGems, gemsSpent, "apply"},
                                {upgraded, richer, "ask"},         {payment, otherPayment, "ask"},
                                {nothing, otherPayment, "apply"},  {rebuilt, oneMoreHat, "ask"},
                                {playedEvent, oneMoreNode, "ask"}, {pet, oneMoreHat, "ask"},
                                {betterMachine, richer, "ask"},    {betterMachine, otherMachine, "ask"},
                                {nothing, outfit, "apply"},        {oneMoreHat, oldSave, "apply"}};
  for (size_t i = 0; i < cases.size(); ++i) {
    SaveData local;
    local.SetInt("Money", 100);
    local.SetList<std::string>("PlayerProperties", {"1_1"});
    SaveData cloud = local;
    cases[i].local(local);
    cases[i].cloud(cloud);
    Store().OverrideSaveData(local);
    clock.Advance(60);
    cloud.UpdateTimestamp();
    for (const bool isNewer : {true, false}) {
      if (!isNewer) Store().OverrideSaveData(cloud), cloud = local;
      LaunchCheck check;
      check.CacheLocalSaveData();
      std::string result;
      check.Begin([&](auto&&...) { result += "ask"; }, [&](auto&&...) { result += "apply"; },
                  [&] { result += "end"; });
      i % 2 == 0 ? check.Compare(cloud, &BvCloudSaveManager::CheckIfAutoApply)
                 : check.Compare(cloud, &GoogleCloudSaveManager::CheckIfAutoApply);
      EXPECT_EQ(result, isNewer ? cases[i].expected : "end") << "case " << i;
      EXPECT_EQ(check.IsRunning(), result != "end");
    }
  }
}

TEST_F(CloudSaveTest, AnOlderCopyIsAskedForWhenItHoldsWhatWasPaidFor) {
  SaveData local;
  local.SetInt("Money", 100);
  SaveData cloud = local;
  for (const bool isPaid : {false, true}) {
    if (isPaid) cloud.SetInt("HardCurrencyPurchaseCount", 1);
    clock.Advance(60);
    local.SetInt("Money", 200);
    Store().OverrideSaveData(local);
    LaunchCheck check(/*isShared=*/true);
    check.CacheLocalSaveData();
    std::string result;
    check.Begin([&](auto&&...) { result += "ask"; }, {}, [&] { result += "end"; });
    check.Compare(cloud, &GoogleCloudSaveManager::CheckIfAutoApply);
    EXPECT_EQ(result, isPaid ? "ask" : "end");
  }
}

TEST_F(CloudSaveTest, WhoeverHasSavedUpIsAskedEvenByASaveThatIsFurther) {
  for (const auto& [isCopyRicher, isCopyNewer] :
       {std::pair(false, true), {false, false}, {true, true}, {true, false}}) {
    SaveData local;
    SaveData cloud;
    (isCopyRicher ? cloud : local).SetInt("Money", 900);
    (isCopyRicher ? local : cloud).SetList<std::string>("PlayerProperties", {"1_1"});
    clock.Advance(60);
    (isCopyNewer ? cloud : local).UpdateTimestamp();
    Store().OverrideSaveData(local);
    LaunchCheck check(/*isShared=*/true);
    check.CacheLocalSaveData();
    std::string result;
    check.Begin([&](auto&&...) { result += "ask"; }, [&](auto&&...) { result += "apply"; },
                [&] { result += "end"; });
    check.Compare(std::optional(cloud), &GoogleCloudSaveManager::CheckIfAutoApply);
    EXPECT_EQ(result, "ask") << isCopyRicher << isCopyNewer;
  }
}

TEST_F(CloudSaveTest, AClockThatWasAheadHidesNoNewerCopy) {
  const engine::DateTime today = engine::Clock::UtcNow();
  CheckGoogle();
  Saved::Money.Set(500);
  SaveDataManager::Instance().Reinitialize();
  clock.Advance(engine::TimeSpan::FromDays(365));
  Leave();
  Store().SetInt("SomethingSmall", 1);
  Store().Save();
  clock.SetUtc(today);
  Restart();
  EXPECT_EQ(CheckGoogle(), "end") << "its own copy was made by the same mistake";
  SaveData newer = Store().GetFullSaveData();
  newer.SetInt("Money", 600);
  SaveElsewhere(newer);
  Restart();
  EXPECT_EQ(CheckGoogle(), "apply");
  EXPECT_EQ(copy.GetInt("Money", 0), 600);
}

// ---- while the game runs

TEST_F(CloudSaveTest, WhatAnotherDeviceIsAheadInIsNotWrittenOver) {
  CheckGoogle();
  SaveDataManager::Instance().ChangeMoneyAmount(500);
  Leave();
  for (const int gems : {0, 80}) {
    SaveData other = Store().GetFullSaveData();
    other.SetInt("Gem", gems);
    SaveElsewhere(other);
    const std::string copyOfOther = ReadAccount();
    SaveDataManager::Instance().ChangeMoneyAmount(1);
    Leave();
    EXPECT_EQ(ReadAccount() == copyOfOther, gems > 0);
  }
  Restart();
  EXPECT_EQ(CheckGoogle(), "ask") << "though it is the older one";
  engine::Preferences::Delete("KnownCopy.Account");
  Restart();
  EXPECT_EQ(CheckGoogle(), "ask") << "after an update from a version that noted none";
}

TEST_F(CloudSaveTest, WhatWasBoughtBeforeAnythingElseIsCopied) {
  CheckGoogle();
  Leave();
  EXPECT_EQ(ReadAccount(), "") << "nothing is worth a copy yet";
  SaveDataManager::Instance().ChangeGemAmount(80);
  SaveDataManager::Instance().ChangeGemAmount(-80);
  SaveDataManager::Instance().UnlockNewHat(3, true);
  Leave();
  TakeNewDevice();
  EXPECT_EQ(CheckGoogle(), "apply");
}

TEST_F(CloudSaveTest, ACopyIsNotAheadForWhatStoresDontSellAnyMore) {
  CheckGoogle();
  SaveData copyOfBefore = Store().GetFullSaveData();
  copyOfBefore.SetInt("Money", 100);
  copyOfBefore.SetList<std::string>("PlayerProperties", {"7_1", "7_9"});
  SaveElsewhere(copyOfBefore);
  clock.Advance(60);
  SaveDataManager::Instance().AddPlayerProperties("7_1");
  Saved::Money.Set(200);
  Restart();
  EXPECT_EQ(CheckGoogle(), "end");
}

// Asked about another save, he has kept this device's before or after the backend knew him, or wasn't asked.
TEST_F(CloudSaveTest, WhatHeHasKeptDoesNotGoUnaskedNorIsHeAskedForWhatLiesThere) {
  const auto keep = [] { BvCloudSaveManager::Instance().SendKeptSave(); };
  const auto logIn = [this] { LoginToBrimvel::Instance().TryLogin(), RunFrames(5); };
  const std::vector<std::pair<std::function<void()>, std::string>> cases{
      {[] {}, "apply"}, {keep, "ask"}, {[=] { logIn(), keep(); }, "end"}};
  for (const auto& [choose, expected] : cases) {
    CheckBackend();
    Saved::PlayerProperties.Set({"1_1", "1_2"});
    BvCloudSaveManager::Instance().UploadCloudSave(0);
    RunFrames(3);
    TakeNewDevice();
    Saved::PlayerProperties.Set({"1_1"});
    choose();
    RunFrames(2);
    Store().SetInt("Later", 1);  // what was sent isn't quite this any more
    EXPECT_EQ(CheckBackend(), expected);
  }
}

TEST_F(CloudSaveTest, ADeletionThatComesLateTakesOnlyWhatWasDeleted) {
  struct Case {
    const char* copy;
    bool isOfOtherAccount;
    bool isSavedSince;
  };
  for (const Case& now : {Case{"his", false, false}, Case{"another device's", false, true},
                          Case{"another account's", true, false}}) {
    SCOPED_TRACE(now.copy);
    SaveData town = Store().GetFullSaveData();
    town.SetInt("Gem", 80);
    if (now.isOfOtherAccount) {
      town.SetDateTime(framework::SaveKeys::FIRST_LAUNCH_DATE_TIME, engine::Clock::UtcNow());
    }
    SaveElsewhere(town);
    SetService(R"({"answer": "off"})");
    for (int turn = 0; turn < 2; ++turn) {
      GoogleCloudSaveManager::Instance().ForgetCloudSave();
      SaveDataHelper::DeleteSaveFile();
      engine::Preferences::DeleteAll();
    }
    GoogleCloudSaveManager::Instance().ForgetCloudSave();
    SetService("{}");
    clock.Advance(60);
    if (now.isSavedSince) SaveElsewhere(town);
    const bool isSpared = now.isOfOtherAccount || now.isSavedSince;
    const std::string before = ReadAccount();
    Restart();
    EXPECT_EQ(CheckGoogle(), isSpared ? "ask" : "end");
    EXPECT_EQ(ReadAccount() == before, isSpared);
    EXPECT_EQ(ReadAccount().ends_with('\n'), !isSpared);
  }
}

// Its save says in another way when it was begun.
TEST_F(CloudSaveTest, ADeletionThatComesLateSparesTheTownOfAnOlderVersion) {
  SaveData town = Store().GetFullSaveData();
  town.SetInt("Gem", 80);
  SaveElsewhere(town);
  Store().SetDateTime(framework::SaveKeys::FIRST_LAUNCH_DATE_TIME, engine::Clock::UtcNow());
  SetService(R"({"answer": "off"})");
  for (int turn = 0; turn < 2; ++turn) {
    engine::Preferences::DeleteAll();
    GoogleCloudSaveManager::Instance().ForgetCloudSave();
    SaveDataHelper::DeleteSaveFile();
  }
  SetService("{}");
  Restart();
  EXPECT_EQ(CheckGoogle(), "ask");
}

// The account's clock may be ahead of his, and it may answer when the game has ended.
TEST_F(CloudSaveTest, WhatThePlayerDeletesIsGoneThoughHisClockIsBehind) {
  for (const bool isSlow : {false, true}) {
    clock.Advance(600);
    SaveElsewhere(Store().GetFullSaveData());
    clock.Advance(-300);
    Restart();
    CheckGoogle();
    if (isSlow) SetService(R"({"seconds": 1})");
    GoogleCloudSaveManager::Instance().ForgetCloudSave();
    EXPECT_EQ(ReadAccount().ends_with('\n'), !isSlow);
    SetService("{}");
    Restart();
    CheckGoogle();
    EXPECT_TRUE(ReadAccount().ends_with('\n'));
  }
}

TEST_F(CloudSaveTest, ADeletionThatTakesItsTimeTakesNoNewerCopyAway) {
  SaveElsewhere(Store().GetFullSaveData());
  clock.Advance(1);
  SetService(R"({"answer": "off"})");
  GoogleCloudSaveManager::Instance().ForgetCloudSave();
  Restart();
  SetService("{}");
  LogIn();
  SetService(R"({"seconds": 1})");
  GoogleCloudSaveManager::Instance().CheckCloudSave({}, {}, &LaunchCheck::SetDone);
  for (int answer = 0; answer < 2; ++answer) {
    clock.Advance(1.1);
    RunFrames(3);
  }
  SetService("{}");  // it is being emptied
  SaveDataManager::Instance().ChangeGemAmount(1);
  SaveDataManager::Instance().OnApplicationPause();
  RunFrames(3);
  clock.Advance(1.1);
  RunFrames(6);
  Leave();
  EXPECT_FALSE(ReadAccount().ends_with('\n'));
}

TEST_F(CloudSaveTest, WhetherThePlayerWantsCopiesCountsAtOnce) {
  SaveData other;
  other.SetInt("Money", 500);
  SaveElsewhere(other);
  GooglePlayLogin::Instance().Init([] {});
  RunFrames();
  const auto note = [this](auto&&...) { outcome += "taken"; };
  GoogleCloudSaveManager::Instance().CheckCloudSave(note, note, [this] { outcome += "end"; });
  Saved::EnableCloudSave.Set(false);
  RunFrames(3);
  EXPECT_EQ(outcome, "end");
  LaunchCheck::SetDone();

  const std::string before = ReadAccount();
  SaveDataManager::Instance().ChangeMoneyAmount(600);
  Leave();
  EXPECT_EQ(ReadAccount(), before);
  Saved::EnableCloudSave.Set(true);
  Leave();
  EXPECT_NE(ReadAccount(), before);
}

// ---- a service that doesn't do as it should

TEST_F(CloudSaveTest, WhateverTheServiceDoesTheGameGoesOnWithItsOwnSave) {
  CheckGoogle();
  Saved::Money.Set(500);
  SaveDataManager::Instance().Reinitialize();
  Leave();
  const std::string whole = ReadAccount();
  for (const char* manner : {R"({"answer": "off"})", R"({"answer": "cancel"})", R"({"seconds": 100})",
                             R"({"answer": "full"})", R"({"answer": "rubbish"})"}) {
    SetService(manner);
    Restart();
    EXPECT_EQ(CheckGoogle(), "end") << manner;
    EXPECT_TRUE(Store().EnableLastUpdateTime());
    SaveDataManager::Instance().ChangeGemAmount(1);
    if (std::string(manner).ends_with("\"rubbish\"}")) break;  // writing it is no trouble
    Leave();
    RunFrames(3);
    EXPECT_EQ(ReadAccount(), whole) << manner;
  }
  EXPECT_EQ(SaveDataManager::Instance().CurrentGem(), 5);
  EXPECT_EQ(SaveDataManager::Instance().CurrentMoney(), 500);
  SetService("{}");  // there is room again
  Leave();
  EXPECT_NE(ReadAccount(), whole);
}

TEST_F(CloudSaveTest, ADeviceGetsOneAccountAndATimeoutNoAnswer) {
  int requests = 0;
  std::string answers;
  const auto login = [&] {
    LoginToBrimvel::Instance().TryLogin([&](bool isSuccess) { answers += isSuccess ? "yes " : "no "; });
    RunFrames(6);
  };
  platform::Backend& server = framework::LocalBackend::Get();
  login();
  EXPECT_EQ(std::exchange(answers, ""), "yes ");
  login();  // he is logged in already
  EXPECT_EQ(std::exchange(answers, ""), "yes ");
  EXPECT_EQ(server.Read("accounts").Members().size(), 1u);

  Restart();
  framework::LocalBackend::Get().Add("/auth/loginWithUdid", [&](auto&&...) -> std::string {
    ++requests;
    throw platform::Refusal("noAccount", "never");
  });
  login();
  login();
  EXPECT_EQ(answers, "no no ");
  EXPECT_EQ(requests, 3);  // the second time it doesn't make another account
  EXPECT_TRUE(LoginToBrimvel::Instance().IsDone());
  EXPECT_EQ(TakeLog().find(engine::Device::Id()), std::string::npos);
}

// ---- killed at any moment

// All that belongs to one save has the same number.
SaveData MakeSave(int number) {
  SaveData save;
  save.SetInt("Money", number);
  save.SetInt("Gem", number);
  save.SetEnum("SaveDataVersion", SaveDataVersion::v_1_4_11);
  save.SetList<std::string>("PlayerProperties", {std::to_string(number)});  // this has a file of its own
  if (number % 2 == 0) save.SetString("Story", std::string(20'000, 'x'));
  return save;
}

// 0 for none, -1 for a mixture.
int NumberOf(const SaveData& save) {
  const int number = save.GetInt("Money", 0);
  const auto nodes = save.GetList<std::string>("PlayerProperties", {"0"});
  const bool isWhole = save.CanDeserialize() && save.GetInt("Gem", 0) == number &&
                       nodes == std::vector{std::to_string(number)} &&
                       save.HasKey("Story") == (number > 0 && number % 2 == 0);
  return isWhole ? number : -1;
}

// Whoever goes on in another save must not write levels of the old one into it.
TEST_F(CloudSaveTest, StoresAreAsTheNewSaveHasThem) {
  Saved::StoreLevel.Set({{MapName::Map1_FarmersMarket, 2}});
  RemodelSystemManager& stores = RemodelSystemManager::Instance();
  ASSERT_EQ(stores.GetStoreLevel(MapName::Map1_FarmersMarket), 2);
  SaveExchange::Begin(
      MakeSave(1), true, [] {}, [] { ADD_FAILURE(); });
  StartScenesAnew();
  stores.IncrementStoreLevel(MapName::Map2_Bakery);
  EXPECT_FALSE(Saved::StoreLevel().Contains(MapName::Map1_FarmersMarket));
}

// He has played on until the account answered.
TEST_F(CloudSaveTest, MoneyThatWasEarnedDuringTheCheckIsNotGivenUpUnasked) {
  Store().SetInt("Money", 50'000);
  bool isAskedAgain = false;
  SaveExchange::Begin(
      MakeSave(1), false, [] { ADD_FAILURE(); }, [&] { isAskedAgain = true; });
  StartScenesAnew();
  EXPECT_TRUE(isAskedAgain);
  EXPECT_EQ(Store().GetInt("Money", 0), 50'000);
}

// He plays, leaves, and takes copies, or keeps his own.
[[noreturn]] void GoOnUntilKilled(int seed, std::atomic<int>& steps) {
  engine::SetReachability(engine::Reachability::LocalNetwork);
  Open();
  framework::Boot().Run();
  GooglePlayLogin::Instance().Init([] {});
  GoogleCloudSaveManager::Instance();
  platform::GamesService::AnswerNow();
  GoogleCloudSaveManager::Instance().CheckCloudSave(
      {}, [](auto&&...) {}, [] {});
  platform::GamesService::AnswerNow();
  LaunchCheck::SetDone();
  engine::Random chance(seed);
  for (int number = seed * 1000 + 2;; ++number, ++steps) {
    switch (chance.Range(0, 3)) {
      case 0:
        SaveExchange::Begin(
            MakeSave(number), true, [] {}, [] {});
        StartScenesAnew();
        break;
      case 1: Store().KeepBeside(MakeSave(number)); break;
      case 2: SaveDataManager::Instance().CheckIfSaveGameData(); break;
    }
  }
}

// Comes before all others, while the process is small: that is forked many times faster.
using CloudSaveDeathTest = CloudSaveTest;

TEST_F(CloudSaveDeathTest, NoMomentMixesTwoSaves) {
  engine::Random moments(5);
  int halfway = 0;
  int changes = 0;
  int last = 0;
  void* shared = mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  std::atomic<int>& steps = *new (shared) std::atomic<int>(0);
  const std::string folder = framework::Paths::DocumentsDirectory();
  for (int run = 1; run <= 200 || (halfway == 0 && run < 1000); ++run) {
    End();
    const int before = steps;
    const pid_t game = fork();
    if (game == 0) GoOnUntilKilled(run, steps);
    while (steps == before) usleep(100);
    usleep(static_cast<useconds_t>(moments.Range(0, 8000)));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);

    halfway += Files::IsFile(folder + "/saveData.override");
    Open();
    const int number = NumberOf(Store().GetFullSaveData());
    ASSERT_GE(number, 0) << "in run " << run;
    ASSERT_GE(NumberOf(framework::SaveFiles().Read("saveData.other")), 0) << "in run " << run;
    if (const std::string saved = ReadAccount(); !saved.empty()) {
      ASSERT_GT(NumberOf(SaveData(saved.substr(saved.find('\n') + 1))), 0) << "in run " << run;
    }
    changes += std::exchange(last, number) != number;
  }
  munmap(shared, sizeof(int));
  EXPECT_GT(changes, 50);
  EXPECT_GT(halfway, 0);
  EXPECT_EQ(TakeLog().find("damaged"), std::string::npos);  // a copy that was half taken is no damage
}

// ---- two devices at once

// By the one clock that both have in common.
void Commit(int number, engine::FakeClock& clock) {
  const std::chrono::duration<double> now = std::chrono::system_clock::now().time_since_epoch();
  clock.SetUtc(engine::DateTime::UnixEpoch() + engine::TimeSpan::FromSeconds(now.count()));
  platform::GamesService::CommitUpdate({.name = "GameSave"}, {}, MakeSave(number).Serialize(),
                                       [](auto&&...) {});
  platform::GamesService::AnswerNow();
}

TEST_F(CloudSaveTest, TwoDevicesCanWriteAtOnce) {
  const std::string root = folders.Path();
  const std::string manner = R"({"folder": ")" + root + R"(/account"})";
  End();
  const pid_t other = fork();
  if (other == 0) {
    engine::Folders::SetRoot(root + "/other");
    SetService(manner);
    for (int number = 2;; number += 2) Commit(number, clock);
  }
  SetService(manner);
  std::set<bool> writers;  // whose was the newest
  for (int number = 1; number < 4000 && (number < 400 || writers.size() < 2); number += 2) {
    Commit(number, clock);
    usleep(200);
    platform::GamesService::ReadBinaryData({.name = "GameSave"}, [&](auto, const std::string& bytes) {
      const int read = NumberOf(SaveData(bytes));
      EXPECT_GT(read, 0);
      writers.insert(read == number);
    });
    platform::GamesService::AnswerNow();
  }
  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
  EXPECT_EQ(writers.size(), 2u);
}

}  // namespace
}  // namespace game

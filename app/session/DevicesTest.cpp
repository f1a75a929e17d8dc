// One player with two devices, and the save that goes between them.

#include <gtest/gtest.h>

#include <filesystem>

#include "app/session/Playthrough.h"
#include "app/session/Session.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Random.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Facts.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveFiles.h"
#include "game/cloudsave/SaveDataUltilities.h"
#include "game/hud/DeleteData.h"
#include "game/pass/BattlePassManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/shop/IAPManager.h"
#include "game/shop/Product.h"
#include "game/shop/ShopProducts.h"
#include "game/start/InitManager.h"
#include "platform/GamesService.h"

namespace app {
namespace {

using engine::Facts;
using framework::SaveData;
namespace Saved = game::PlayerPrefsProperties;

class Devices : public testing::Test {
 protected:
  // The session of a device, on a later day than the one before.
  Session Start(const std::string& device) { return Session(Prepare(device)); }
  Options Prepare(const std::string& device) {
    const std::string folder = folders.Path() + "/" + device;
    SetService(device, "");
    engine::Files::Write(folder + "/billing.json", R"({"answer": "buy"})");
    day += engine::TimeSpan::FromDays(1);
    // With the same seed they would take themselves for one device.
    const uint64_t seed = std::hash<std::string>()(device);
    return {.isHeadless = true, .seed = seed, .date = day, .dataFolder = folder};
  }
  void SetService(const std::string& device, const std::string& more) const {
    engine::Files::Write(folders.Path() + "/" + device + "/games.json",
                         R"({"folder": "../account")" + more + "}");
  }
  static void RunUntilStore(Session& session) {
    const auto isThere = [] {
      return Facts::Get("loading") == "no" && Facts::Get("scene")->starts_with("Map");
    };
    for (int frame = 0; frame < 1200 && !isThere(); ++frame) session.RunFrame();
    session.Run(1);
  }
  static int NodeNum() { return static_cast<int>(Saved::PlayerProperties().size()); }
  // Returns how many gems he has got.
  static int BuyGems(Session& session) {
    const game::Product pack = game::ProductKind::Find(game::ShopProducts::kGems)->all().front();
    game::IAPManager::Instance()->Buy(pack, "test");
    session.Run(1);
    engine::Input::PressBack();
    return pack.gems;
  }
  static void AwaitQuestion(Session& session) {
    for (int frame = 0; frame < 3600 && Facts::Get("popup") != "CloudSave"; ++frame) {
      session.RunFrame();
      engine::Input::Tap("Alert/Plate/Buttons/Accept");
    }
    ASSERT_EQ(Facts::Get("popup"), "CloudSave");
  }

  const engine::ScratchFolders folders;
  engine::DateTime day{638397072000000000};
};

TEST_F(Devices, TheSecondGoesOnWhereTheFirstWasLeft) {
  int nodes = 0;
  int money = 0;
  {
    Session first = Start("first");
    Playthrough(first, 10).Run(180);
    nodes = NodeNum();
    ASSERT_GT(nodes, 3);
    money = game::SaveDataManager::Instance().CurrentMoney();
    SetService("first", R"(, "seconds": 1)");  // the game ends, and still waits for that
  }
  {
    Session second = Start("second");
    RunUntilStore(second);
    EXPECT_EQ(NodeNum(), nodes);
    EXPECT_EQ(game::SaveDataManager::Instance().CurrentMoney(), money);
    EXPECT_FALSE(game::PlayerPrefsProperties::IsNewUser());
    game::SaveDataManager::Instance().AddPlayerProperties("1_99");
  }
  Session first = Start("first");
  game::BattlePassManager::Instance().GetPremium();  // no copy of it has been made yet
  RunUntilStore(first);
  EXPECT_EQ(NodeNum(), nodes + 1);
  EXPECT_EQ(Facts::Get("premium"), "yes");
}

TEST_F(Devices, WhoPaysOnBothHasBoth) {
  int gems = 0;
  for (const char* device : {"first", "second", "first"}) {
    Session session = Start(device);
    RunUntilStore(session);
    EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), gems);
    game::SaveDataManager::Instance().ChangeMoneyAmount(10);
    gems += BuyGems(session);
    EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), gems);
  }
}

TEST_F(Devices, ANewOneIsOfferedTheTownHoweverLateAndKeepsWhatItPaidForMeanwhile) {
  {
    Session first = Start("first");
    RunUntilStore(first);
    for (const char* node : {"1_90", "1_91", "1_92"}) {
      game::SaveDataManager::Instance().AddPlayerProperties(node);
    }
  }
  {
    const Options options = Prepare("second");
    SetService("second", R"(, "answer": "off")");
    Session second(options);
    RunUntilStore(second);
    game::SaveDataManager::Instance().AddPlayerProperties("1_93");
  }
  const Options options = Prepare("second");
  SetService("second", R"(, "seconds": 3)");
  Session second(options);
  RunUntilStore(second);
  second.Run(10);  // it has answered, and he hasn't been told yet
  int paid = BuyGems(second);
  AwaitQuestion(second);
  EXPECT_EQ(engine::Input::Tap("Cloud/Choose"), "");
  paid += BuyGems(second);  // before the game starts anew
  AwaitQuestion(second);
  EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), paid);
  EXPECT_EQ(NodeNum(), 1);
  EXPECT_EQ(engine::Input::Tap("Cloud/Choose"), "");
  for (int i = 0; i < 20 && NodeNum() == 1; ++i) {
    second.Run(1);
    engine::Input::Tap("Alert/Plate/Buttons/Accept");
  }
  EXPECT_EQ(NodeNum(), 3);
}

TEST_F(Devices, AFirstStartShowsWhatWasPaidForThereAndKeepsItsTownWithoutAnotherWord) {
  {
    Session first = Start("first");
    RunUntilStore(first);
    game::SaveDataManager::Instance().AddPlayerProperties("1_90");
    game::BattlePassManager::Instance().GetPremium();
  }
  const Options options = Prepare("second");
  SetService("second", R"(, "seconds": 10)");
  Session second(options);
  RunUntilStore(second);
  const int paid = BuyGems(second);  // before the account has answered
  AwaitQuestion(second);
  const auto* gems = engine::SceneObject::FindByName("Device/Lines/Gems/Text");
  ASSERT_TRUE(gems);
  EXPECT_EQ(gems->Find<engine::Label>()->Text, std::to_string(paid));
  EXPECT_EQ(engine::Input::Tap("Device/Choose"), "");
  for (int i = 0; i < 30; ++i) {
    second.Run(1);
    ASSERT_EQ(Facts::Get("alert"), "none");
  }
  EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), paid);
  EXPECT_EQ(Facts::Get("premium"), "yes");
}

// ---- thirty days of play by chance

SaveData ReadSave() {
  return framework::SaveDataHelper::Instance().GetFullSaveData();
}

SaveData ReadAccount() {
  SaveData copy;
  platform::GamesService::ReadBinaryData({.name = "GameSave"}, [&](auto, const std::string& bytes) {
    if (!bytes.empty()) copy = SaveData(bytes);
  });
  platform::GamesService::AnswerNow();
  return copy;
}

int CountPayments(const SaveData& save) {
  return static_cast<int>(save.GetList<std::string>("GrantedPayments", {}).size());
}

// Spent ones count, too.
int CountGems(const SaveData& save) {
  return save.GetInt("Gem", 0) - save.GetInt("TotalGemSpent", 0);
}

class ByChance : public Devices {
 protected:
  int Throw(int sides) { return chance_.Range(0, sides); }

  static void Run(Session& session, double seconds) {
    for (; seconds > 0; seconds -= kFrame) session.RunFrame(kFrame);
  }
  // Until a store is there, and nothing more comes from the account. Tells what he has chosen if he was
  // asked.
  std::string Arrive(Session& session) {
    constexpr double kQuiet = 10;  // longer than it takes until he is told of another save
    std::string choice;
    double quiet = 0;
    for (double time = 0; quiet < kQuiet && time < 200; time += kFrame, quiet += kFrame) {
      session.RunFrame(kFrame);
      if (Facts::Get("loading") != "no") quiet = 0;
      if (Facts::Get("popup") == "CloudSave") {
        const std::string wish = Throw(2) == 0 ? "Cloud" : "Device";
        if (engine::Input::Tap(wish + "/Choose").empty()) choice = wish;
        quiet = 0;
      } else if (engine::Input::Tap("Alert/Plate/Buttons/Accept").empty()) {
        quiet = 0;
      }
    }
    EXPECT_GE(quiet, kQuiet);
    return choice;
  }
  void Play(Session& session) {
    auto& player = game::SaveDataManager::Instance();
    for (int i = Throw(4); i > 0; --i) {
      switch (Throw(4)) {
        case 0: player.ChangeMoneyAmount(10); break;
        case 1: player.AddPlayerProperties("1_" + std::to_string(100 + NodeNum())); break;
        case 2: player.ChangeGemAmount(-std::min(5, player.CurrentGem())); break;
        case 3:
          game::IAPManager::Instance()->Buy(game::ProductKind::Find(game::ShopProducts::kGems)->all().front(),
                                            "test");
          break;
      }
      Run(session, 1.5);
    }
  }
  // Closes the window, or is killed: then what is on the disk by now is all that is left, and no copy is
  // made.
  void End(std::optional<Session>& session, const std::string& device) {
    const std::string folder = folders.Path() + "/" + device;
    const std::string left = folder + "-left";
    const bool isKilled = Throw(3) == 0;
    if (isKilled) {
      framework::SaveDataHelper::Instance().SaveImmediate();
      std::filesystem::copy(folder, left, std::filesystem::copy_options::recursive);
      SetService(device, R"(, "answer": "off")");
    }
    session.reset();
    if (!isKilled) return;
    std::filesystem::remove_all(folder);
    std::filesystem::rename(left, folder);
  }

 private:
  static constexpr double kFrame = 0.1;

  engine::Random chance_{static_cast<uint64_t>(testing::UnitTest::GetInstance()->random_seed())};
};

// Other days with --gtest_shuffle.
TEST_F(ByChance, NothingThatWasPaidForGoesWithoutAQuestion) {
  const int gemsOfOne = game::ProductKind::Find(game::ShopProducts::kGems)->all().front().gems;
  int questions = 0;
  std::optional<SaveData> left;  // in the account, unless he has chosen another one since
  engine::DateTime refused;      // the copy that he didn't want
  for (int i = 1; i <= 30; ++i) {
    const std::string device = Throw(2) == 0 ? "first" : "second";
    const char* const manners[] = {"", R"(, "seconds": 1)", R"(, "seconds": 100)", R"(, "answer": "off")"};
    const char* const manner = manners[Throw(4)];
    SCOPED_TRACE(engine::Format("day {0}, {1}{2}", i, device, manner));
    std::optional<Session> session(std::in_place, Prepare(device));
    const SaveData own = ReadSave();
    const SaveData copy = ReadAccount();
    EXPECT_FALSE(left && game::SaveDataUltilities::IsAhead(*left, copy)) << "when the day before ended";
    SetService(device, manner);
    if (Throw(5) == 0) engine::SetReachability(engine::Reachability::None);

    const std::string choice = Arrive(*session);
    const SaveData save = ReadSave();
    questions += !choice.empty();
    if (choice == "Device") refused = copy.LastUpdateTime();
    left = choice.empty() && copy.LastUpdateTime() != refused ? std::optional(copy) : std::nullopt;
    if (Throw(2) == 0) SetService(device, "");  // it answers again
    const bool isTaken = CountPayments(save) != CountPayments(own) || CountGems(save) != CountGems(own);
    if (choice.empty()) {
      EXPECT_FALSE(game::SaveDataUltilities::HasMorePaid(own, save));
      EXPECT_GE(CountGems(save), CountGems(own));
    }
    EXPECT_EQ(CountPayments(save), CountPayments(isTaken ? copy : own));
    Play(*session);
    EXPECT_EQ(CountGems(ReadSave()), gemsOfOne * CountPayments(ReadSave()));
    End(session, device);
  }
  RecordProperty("questions", questions);
}

TEST_F(Devices, TheSaveThatIsNotChosenIsKept) {
  using game::SaveDataManager;
  for (const bool isCloud : {true, false}) {
    const std::string name = isCloud ? "cloud" : "device";
    const auto play = [&](const char* device, int hat, int nodes) {
      Session session = Start(device + name);
      RunUntilStore(session);
      if (hat > 0) SaveDataManager::Instance().UnlockNewHat(hat, true);
      for (int i = 0; i < nodes; ++i)
        SaveDataManager::Instance().AddPlayerProperties("1_" + std::to_string(90 + i));
      SaveDataManager::Instance().SetGemAmount(hat + nodes);
    };
    engine::Files::Delete(folders.Path() + "/account");
    // The second device takes no copy while its service is off.
    play("first", 0, 2);
    engine::Files::Delete(folders.Path() + "/account");
    play("second", 5, 0);

    {
      Session undecided = Start("first" + name);  // he closes the game instead
      undecided.Run(4);
      if (isCloud) game::BattlePassManager::Instance().GetPremium();
    }
    Session first = Start("first" + name);
    first.Run(4);  // it waits for the player behind the loading screen
    ASSERT_EQ(Facts::Get("popup"), "CloudSave");
    EXPECT_EQ(SaveDataManager::Instance().CurrentGem(), 2);
    EXPECT_EQ(engine::Input::Tap(isCloud ? "Cloud/Choose" : "Device/Choose"), "");
    RunUntilStore(first);
    EXPECT_EQ(SaveDataManager::Instance().CurrentGem(), isCloud ? 5 : 2);
    EXPECT_EQ(framework::SaveFiles().Read("saveData.other").GetInt("Gem", 0), isCloud ? 2 : 5);
    EXPECT_TRUE(game::InitManager::IsCloudSaveDone());
    EXPECT_EQ(Facts::Get("premium"), isCloud ? "yes" : "no");
  }
}

TEST_F(Devices, WhatWasDeletedStaysDeletedAndWhoeverIsNotToBeFollowedIsNot) {
  for (const bool isSignedIn : {true, false}) {
    const std::string device = isSignedIn ? "slow" : "off";
    engine::Files::Delete(folders.Path() + "/account");
    {
      Session session = Start(device);
      RunUntilStore(session);
      game::SaveDataManager::Instance().ChangeGemAmount(70);
    }
    {
      Session session = Start(device);
      if (!isSignedIn) SetService(device, R"(, "answer": "off")");
      RunUntilStore(session);
      if (isSignedIn) SetService(device, R"(, "seconds": 100)");
      framework::PrivacyHelper::Instance().SetOptOut(true);
      game::DeleteData::ClearAndQuit(*framework::GlobalContext::Instance());
      session.Run(1);
      EXPECT_TRUE(session.IsOver());
    }
    for (int start = 0; start < 2; ++start) {
      Session session = Start(device);
      RunUntilStore(session);
      session.Run(4);
      EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), 0) << device << start;
      EXPECT_TRUE(framework::PrivacyHelper::Instance().IsOptOut());
    }
  }
}

TEST_F(Devices, WhatWasDeletedOnOneComesBackFromTheOtherOnlyIfThePlayerWantsIt) {
  const auto play = [this](const std::string& device, const char* choice = nullptr) {
    Session session = Start(device);
    session.Run(4);
    EXPECT_EQ(Facts::Get("popup") == "CloudSave", choice != nullptr);
    EXPECT_EQ(choice ? engine::Input::Tap(choice) : "", "");
    RunUntilStore(session);
    game::SaveDataManager::Instance().AddPlayerProperties("1_" + std::to_string(90 + NodeNum()));
    return NodeNum();
  };
  play("first");
  EXPECT_EQ(play("second"), 2);
  {
    Session session = Start("first");
    RunUntilStore(session);
    game::DeleteData::ClearAndQuit(*framework::GlobalContext::Instance());
    session.Run(1);
  }
  EXPECT_EQ(play("second"), 3);
  EXPECT_EQ(play("first", "Device/Choose"), 1);
  EXPECT_EQ(play("second"), 4);
  EXPECT_EQ(play("first", "Cloud/Choose"), 5);
  EXPECT_EQ(play("second"), 6);
  EXPECT_EQ(play("first"), 7);
}

}  // namespace
}  // namespace app

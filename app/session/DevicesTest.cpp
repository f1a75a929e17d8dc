// One player with two devices, and the save that goes between them.

#include <gtest/gtest.h>

#include <filesystem>

#include "app/session/Playthrough.h"
#include "app/session/Session.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/scene/Facts.h"
#include "engine/ui/Input.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"
#include "framework/SaveFiles.h"
#include "game/hud/DeleteData.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/shop/IAPManager.h"
#include "game/shop/Product.h"
#include "game/shop/ShopProducts.h"
#include "game/start/InitManager.h"

namespace app {
namespace {

using engine::Facts;
namespace Saved = game::PlayerPrefsProperties;

class Devices : public testing::Test {
 protected:
  // The session of a device, on a later day than the one before.
  Session Start(const std::string& device) {
    const std::string folder = folders.Path() + "/" + device;
    SetService(device, "");
    engine::Files::Write(folder + "/billing.json", R"({"answer": "buy"})");
    day += engine::TimeSpan::FromDays(1);
    return Session({.isHeadless = true, .seed = 1, .date = day, .dataFolder = folder});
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
  RunUntilStore(first);
  EXPECT_EQ(NodeNum(), nodes + 1);
}

TEST_F(Devices, WhoPaysOnBothHasBoth) {
  int gems = 0;
  for (const char* device : {"first", "second", "first"}) {
    Session session = Start(device);
    RunUntilStore(session);
    EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), gems);
    game::SaveDataManager::Instance().ChangeMoneyAmount(10);
    const game::Product pack = game::ProductKind::Find(game::ShopProducts::kGems)->all().front();
    game::IAPManager::Instance()->Buy(pack, "test");
    session.Run(1);
    gems += pack.gems;
    EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), gems);
  }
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

}  // namespace
}  // namespace app

// The debug menu in a running store.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Input.h"
#include "engine/ui/InputField.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/Debugger.h"
#include "game/popups/BasePopup.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/tables/EnableFeatureTable.h"

namespace app {
namespace {

namespace fs = std::filesystem;
using engine::Facts;
using game::DebugArgument;
using game::DebugCommand;
using game::DebugSection;

class DebugMenu : public testing::Test {
 protected:
  DebugMenu() {
    fs::remove_all(folder_);
    FinishStore(folder_, game::MapName::Map1_FarmersMarket);
    Play();
  }
  ~DebugMenu() override {
    EXPECT_EQ(log_.Faults(), "");
    session_.reset();
    fs::remove_all(folder_);
  }

  void Play() {
    session_.reset();
    session_.emplace(Options{.isHeadless = true, .seed = 1, .dataFolder = folder_});
    engine::Device::Current().isDevelopmentBuild = false;
    session_->Run(1);
    WaitForStore();
  }
  void WaitForStore() {
    for (int i = 0; i < 120 && (Facts::Get("loading") != "no" || !Facts::Get("nodes")); ++i)
      session_->Run(0.5);
    ASSERT_TRUE(Facts::Get("nodes"));
  }
  void ClosePopups() {
    for (int i = 0; i < 10 && game::BasePopup::IsAnyPopupOpened(); ++i) {
      game::BasePopup::CloseLastPopup();
      session_->Run(1);
    }
  }

  std::optional<Session> session_;
  engine::LogCapture log_;

 private:
  const fs::path folder_ = fs::path(testing::TempDir()) / ("debug-menu-test-" + std::to_string(getpid()));
};

// Something that fits each argument.
std::vector<std::string> SampleOf(const DebugCommand& command) {
  std::vector<std::string> words;
  for (const DebugArgument& argument : command.Arguments()) {
    switch (argument.kind) {
      case DebugArgument::Kind::Number: words.emplace_back("4"); break;
      case DebugArgument::Kind::Text: words.emplace_back("words"); break;
      default: words.push_back(argument.choices.back());
    }
  }
  return words;
}

// What these need isn't there: an event, an office, a page, a key, or a break that is due.
bool MayFail(const std::string& name) {
  return name == "ad" || name == "energy" || name.starts_with("event-") || name == "hire" ||
         name == "train" || name == "push" || name == "feature" || name.starts_with("flight-");
}

TEST_F(DebugMenu, EveryCommandCanBeCalled) {
  int count = 0;
  for (const DebugSection* section : DebugSection::All()) {
    for (const DebugCommand& command : section->Commands()) {
      if (command.Name() == "wipe") continue;
      SCOPED_TRACE(command.Form());
      ++count;
      try {
        command.Run(SampleOf(command));
      } catch (const std::exception& failure) {
        if (!MayFail(command.Name())) ADD_FAILURE() << failure.what();
      }
      session_->Run(1);
      WaitForStore();
      ClosePopups();
      EXPECT_EQ(log_.Faults(), "");
      log_.Clear();
      if (command.Arguments().size() == 1 && command.Arguments()[0].kind == DebugArgument::Kind::Switch) {
        command.Run({"off"});
      }
    }
  }
  EXPECT_GT(count, 50);
  EXPECT_GE(game::SaveDataManager::Instance().UnlockedMapSaveData().size(), 7u);
  EXPECT_GE(game::SaveDataManager::Instance().UnlockedPetIds().size(), 20u);
}

TEST_F(DebugMenu, WhatIsWrittenThereCountsWhenItCloses) {
  ClosePopups();
  game::Debugger& menu = game::Debugger::Menu();
  menu.EnableDebugger();
  session_->Run(0.5);
  const double before = engine::Time::Now();
  session_->Run(1);
  EXPECT_EQ(engine::Time::Now(), before);
  menu.Owner().FindChild("Panel/View/Rows/money")->FindBelow<engine::InputField>()->Set("54321");
  EXPECT_EQ(engine::Input::Tap("DebugMenu/Panel/CloseButton"), "");
  session_->Run(1);
  EXPECT_GT(engine::Time::Now(), before);
  EXPECT_EQ(Facts::Get("money"), "54321");

  EXPECT_NE(engine::Input::Tap("DebugMenu/Open"), "");  // players never see it
  engine::Device::Current().isDevelopmentBuild = true;
  DebugSection::Run({"map", "Map2_Bakery"});
  session_->Run(2);
  WaitForStore();
  EXPECT_EQ(Facts::Get("scene"), "Map2_Bakery");
  EXPECT_GE(std::stoi(*Facts::Get("money")), 54321);  // and what a new store begins with
  ClosePopups();
  EXPECT_EQ(engine::Input::Tap("DebugMenu/Open"), "");
  EXPECT_TRUE(menu.IsOpen());
  menu.Close();

  DebugSection::Run({"feature", "EnableDailyQuest", "off"});
  EXPECT_FALSE(game::EnableFeatureTable::EnableDailyQuest());
  DebugSection::Run({"feature", "EnableDailyQuest", "on"});
  EXPECT_TRUE(game::EnableFeatureTable::EnableDailyQuest());
  EXPECT_THROW(DebugSection::Run({"map"}), std::invalid_argument);
  EXPECT_THROW(DebugSection::Run({"money", "much"}), std::invalid_argument);
  EXPECT_THROW(DebugSection::Run({"nonsense"}), std::invalid_argument);
}

TEST_F(DebugMenu, NothingComesBackAfterAWipe) {
  game::SaveDataManager::Instance().ChangeGemAmount(70);
  DebugSection::Run({"wipe"});
  for (int i = 0; i < 15; ++i) {  // the store goes on, and saves; then somebody closes the window
    game::SaveDataManager::Instance().ChangeMoneyAmount(1000);
    game::SaveTogether();
    session_->Run(0.02);
  }
  Play();
  EXPECT_EQ(game::SaveDataManager::Instance().CurrentGem(), 0);
  EXPECT_LT(game::SaveDataManager::Instance().CurrentMoney(), 1000);
  EXPECT_TRUE(game::SaveDataManager::Instance().PlayerPropertiesSaveData().empty());
}

}  // namespace
}  // namespace app

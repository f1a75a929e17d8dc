// What the backend hears of somebody who plays.

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>

#include "app/session/Playthrough.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/net/Reachability.h"
#include "engine/ui/Input.h"
#include "game/progression/UnlockPlot.h"
#include "game/shop/IAPManager.h"

namespace app {
namespace {

std::vector<engine::Value> ReadLogs(const std::string& folder) {
  std::vector<engine::Value> logs;
  const std::string text = engine::Files::ReadText(folder + "/backend/events.jsonl");
  for (const std::string_view line : engine::Split(text, '\n', engine::EmptyParts::Drop)) {
    logs.push_back(*engine::ReadJson(line));
  }
  return logs;
}

// The types of the logs: "s" for the start of a session, "c" for its end.
std::string TakeSessions(const std::string& folder) {
  std::string sessions;
  for (const engine::Value& log : ReadLogs(folder)) {
    const std::string type = log["type"].Format();
    if (type == "s" || type == "c") sessions += type;
  }
  return sessions;
}

// All events of the game, by name; the last of each.
std::map<std::string, engine::Value> ReadEvents(const std::string& folder) {
  std::map<std::string, engine::Value> events;
  for (const engine::Value& log : ReadLogs(folder)) {
    if (log["type"].Format() == "e") events[log["name"].Format()] = log["custom"];
  }
  return events;
}

TEST(Analytics, TellWhatTheFirstQuarterOfAnHourIsLike) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  engine::Device::Current().isDevelopmentBuild = false;  // whose player tells nothing
  Playthrough game(session, 10);
  game.Run(15 * 60);
  const auto events = ReadEvents(folders.Path());
  for (const char* name : {"First_Launch", "App_Launch", "Tutorial_Step", "Unlock_Store_Item", "Batched_Data",
                           "Interact_With_Object", "Interact_With_Menu", "Interact_With_Popup",
                           "LTV_Income_Success", "LTV_Expense_Success"}) {
    EXPECT_TRUE(events.contains(name)) << name;
  }
  // Nothing that an event tells is unknown to everybody.
  for (const auto& [name, texts] : events) {
    for (const auto& [field, text] : texts.Members()) {
      EXPECT_TRUE(text.Format() != "N/A" || field.ends_with("_load_error")) << name << " " << field;
    }
  }
}

TEST(Analytics, TellHowAPurchaseEnds) {
  const std::pair<const char*, const char*> cases[] = {{"buy", " LTV_IAP_Attempt LTV_IAP_Success"},
                                                       {"cancel", " LTV_IAP_Attempt LTV_IAP_Fail"},
                                                       {"fail", " LTV_IAP_Attempt LTV_IAP_Fail"},
                                                       {"pending", ""}};
  for (const auto& [answer, story] : cases) {
    const engine::ScratchFolders folders;
    engine::Files::Write(folders.Path() + "/billing.json", engine::Format(R"({{"answer": "{0}"}})", answer));
    Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
    session.Run(3);
    const auto gems = game::ProductKind::FindProduct("com.brimvel.pebbleford.gems.p5");
    game::IAPManager::Instance()->Buy(gems.value(), "test");
    session.Run(60);
    std::string told;  // by the logger of purchases; the game tells of them, too
    for (const engine::Value& log : ReadLogs(folders.Path())) {
      const std::string name = log["name"].Format();
      if (!log["custom"]["display_price"].IsNone() && name.starts_with("LTV_IAP")) told += " " + name;
    }
    EXPECT_EQ(told, story) << answer;
    if (answer != std::string_view("buy")) continue;
    const engine::Value purchase = ReadEvents(folders.Path())["LTV_IAP_Success"];
    EXPECT_EQ(purchase["display_price"].Format() + purchase["display_currency"].Format(), "4.99USD");
    EXPECT_EQ(purchase["analytics_installation_id"].Format().size(), 32u);
  }
}

TEST(Analytics, LoseNothingOfWhoPlaysWithoutANetwork) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  engine::Device::Current().isDevelopmentBuild = false;  // whose player tells nothing
  Playthrough game(session, 10);
  engine::SetReachability(engine::Reachability::None);
  game.Run(120);
  const size_t before = ReadLogs(folders.Path()).size();
  session.Leave(30);
  engine::SetReachability(engine::Reachability::LocalNetwork);
  game.Run(120);
  std::vector<int> numbers;  // each event has the next one of its session
  for (const engine::Value& log : ReadLogs(folders.Path())) {
    if (log["type"].Format() == "e") numbers.push_back(log["nth"].To<int>());
  }
  std::ranges::sort(numbers);
  EXPECT_GT(numbers.size(), before + 20);
  for (size_t i = 0; i < numbers.size(); ++i) ASSERT_EQ(numbers[i], static_cast<int>(i) + 1);
  EXPECT_EQ(TakeSessions(folders.Path()), "s");
}

// The disk is full for a while. Then the system ends the game in the background, which can't write anything
// any more.
void PlayUntilEnded(const std::string& folder, int life) {
  namespace fs = std::filesystem;
  const engine::ScratchFolders kept;
  {
    Session session({.isHeadless = true,
                     .seed = static_cast<uint64_t>(life),
                     .date = engine::DateTime::FromUnixSeconds(1.8e9 + 3600.0 * life),
                     .dataFolder = folder});
    engine::Device::Current().isDevelopmentBuild = false;
    Playthrough game(session, 10);
    game.Run(120);
    {
      const engine::DiskFault full;
      game.Run(60);
      session.Leave(100);
      game.Run(30);
    }
    game.Run(60);
    engine::Input::SetPaused(true);
    fs::copy(folder, kept.Path(), fs::copy_options::recursive | fs::copy_options::overwrite_existing);
  }
  fs::remove_all(folder);
  fs::copy(kept.Path(), folder, fs::copy_options::recursive);
}

TEST(Analytics, TellAllOnceThoughTheDiskFillsUpAndTheSystemEndsTheGame) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  for (const int life : {1, 2}) PlayUntilEnded(folders.Path(), life);
  EXPECT_EQ(TakeSessions(folders.Path()), "scscscs");

  std::map<int, engine::Value> events;       // by their numbers
  std::map<std::string, std::string> ended;  // sessions, and when
  for (const engine::Value& log : ReadLogs(folders.Path())) {
    if (log["type"].Format() == "c") ended[log["session_uuid"].Format()] = log["closed_at"].Format();
    if (log["type"].Format() != "e") continue;
    EXPECT_TRUE(events.emplace(log["nth"].To<int>(), log).second) << log["nth"].Format() << " came twice";
  }
  EXPECT_GT(events.size(), 500u);
  EXPECT_EQ(events.rbegin()->first, static_cast<int>(events.size()));
  std::map<std::string, int> paid;  // for what is not all paid yet
  for (const auto& [number, log] : events) {
    const engine::Value& told = log["custom"];
    const std::string name = log["name"].Format();
    const auto end = ended.find(log["session_uuid"].Format());
    EXPECT_TRUE(end == ended.end() || log["at"].Format() <= end->second) << name << " after its session";
    if (name == "LTV_Expense_Success" && told["source"].Format() == "unlock_plot") {
      paid[told["item_id"].Format()] += std::stoi(told["coin_value"].Format());
    } else if (name == "Unlock_Store_Item") {
      const std::string item = told["Item"].Format();  // "1_CornBooth"
      EXPECT_EQ(std::exchange(paid[item.substr(item.find('_') + 1)], 0), std::stoi(told["cost"].Format()));
    }
  }
}

TEST(Analytics, TellOfWhoQuitsWhilePaying) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  {
    Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
    engine::Device::Current().isDevelopmentBuild = false;
    Playthrough game(session, 20);
    const auto isPaying = [] {
      return std::ranges::any_of(game::UnlockPlot::UnlockPlots(), [](game::UnlockPlot* pad) {
        return pad->Expenses().IsBatchRunning() && pad->UnlockPrice > 0;
      });
    };
    while (game.Now() < 60 && !isPaying()) game.Run(0.05);
    ASSERT_TRUE(isPaying());
  }
  Session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()})
      .Run(10);  // sends what the last one kept
  EXPECT_EQ(ReadEvents(folders.Path())["LTV_Expense_Fail"]["error_string"].Format(), "quit_game");
}

TEST(Analytics, FollowsWhoLeavesAndComesBack) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  const auto play = [&](uint64_t day) {
    Session session({.isHeadless = true,
                     .seed = day,
                     .date = engine::DateTime::FromUnixSeconds(1.8e9 + 86400.0 * static_cast<double>(day)),
                     .dataFolder = folders.Path()});
    engine::Device::Current().isDevelopmentBuild = false;
    session.Run(20);
    engine::Input::SetPaused(true);
    engine::Input::SetPaused(false);
    session.Run(60);
  };
  play(1);
  EXPECT_EQ(TakeSessions(folders.Path()), "s");
  play(2);
  EXPECT_EQ(TakeSessions(folders.Path()), "scs");
}

}  // namespace
}  // namespace app

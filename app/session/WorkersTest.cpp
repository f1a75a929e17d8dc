// Stores left to their workers for an hour.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <map>

#include "app/session/IdleHands.h"
#include "app/session/Session.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/growth/UpgradeManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/people/HRTaskManager.h"
#include "game/wallet/ValueManager.h"

namespace app {
namespace {

constexpr int kFramesASecond = 10;

int Number(const std::string& fact) {
  return std::stoi(engine::Facts::Get(fact).value_or("-1"));
}

class Workers : public testing::TestWithParam<const char*> {
 protected:
  Workers() { std::filesystem::remove_all(folder_); }
  ~Workers() override { std::filesystem::remove_all(folder_); }

  Options Play() const { return {.isHeadless = true, .seed = 1, .dataFolder = folder_, .scene = GetParam()}; }

 private:
  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / ("workers-test-" + std::to_string(getpid()));
};

TEST_P(Workers, KeepAStoreGoingForAnHour) {
  const engine::LogCapture log;
  Session session(Play());
  session.Run(1);
  game::UpgradeManager& boosts = game::UpgradeManager::Instance();
  boosts.SetRvBoost(game::UpgradeType::EXTRA_CUSTOMER, 2);
  int soldFor = 0;
  framework::EventCenter::RegisterEvent<game::OnItemSellEvent>(
      {&boosts, [&](game::OnItemSellEvent& event) {
         soldFor += event.Num * game::ValueManager::Instance()->GetItemPrice(event.TypeId);
       }});

  const game::HRTaskManager& jobs = game::HRTaskManager::Instance();
  const int jobNum = jobs.PendingCount() + jobs.ActiveCount();
  std::map<std::string, int> lastOpen;  // the minute in which each job was last in the pool
  IdleHands hands;
  int before = 0;
  for (int minute = 0; minute < 60; ++minute) {
    for (int frame = 0; frame < 60 * kFramesASecond; ++frame) {
      session.RunFrame(1.0 / kFramesASecond);
      hands.Look(1.0 / kFramesASecond);
    }
    std::vector<game::HRTaskWeightEntry> entries;
    jobs.FillInspectorWeightEntries(entries);
    for (const auto& job : entries) {
      if (!job.isAssigned) lastOpen[job.taskId] = minute;
    }
    EXPECT_LT(Number("longest_wait"), 300) << "in minute " << minute;
    if (minute % 5 != 4) continue;
    EXPECT_GT(soldFor, std::exchange(before, soldFor) + 500) << "in minute " << minute;
  }
  EXPECT_EQ(jobs.PendingCount() + jobs.ActiveCount(), jobNum);
  for (const auto& [job, minute] : lastOpen) EXPECT_GE(minute, 50) << job;
  EXPECT_LT(hands.Longest(), 8);
  EXPECT_NEAR(soldFor, Number("money") + Number("table_money"), 100);

  framework::EventCenter::PostEvent<game::OnEnterOverWorldEvent>();
  session.Run(1);
  EXPECT_EQ(jobs.ActiveCount(), 0);
  EXPECT_EQ(Number("customers"), 0);
  EXPECT_EQ(log.Faults(), "");
}
INSTANTIATE_TEST_SUITE_P(Scenes, Workers, testing::Values("TryOffice", "TryWorkers"));

}  // namespace
}  // namespace app

// A store left to its workers for an hour.

#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "app/session/Session.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "game/store/HRTaskManager.h"
#include "game/store/InHandItemsController.h"
#include "game/store/ResourceHandler.h"
#include "game/store/Shelf.h"
#include "game/store/UpgradeManager.h"
#include "game/terms/Events.h"

namespace app {
namespace {

constexpr int kFramesASecond = 10;

// For how long each worker has stood with something in his hands and got nowhere with it.
class IdleHands {
 public:
  void Look(double seconds) {
    engine::World::Visit<game::ResourceHandler>([&](game::ResourceHandler& worker) {
      const State now{worker.Owner().Position(), worker.inHandItemsController().InHandItemNum()};
      auto& [last, idle] = states_[worker.GetId()];
      idle = now.carried > 0 && now == last ? idle + seconds : 0;
      last = now;
      longest = std::max(longest, idle);
    });
  }
  double longest = 0;

 private:
  struct State {
    glm::vec3 position{0};
    int carried = 0;
    bool operator==(const State&) const = default;
  };
  std::map<engine::Object::Id, std::pair<State, double>> states_;
};

class Workers : public testing::TestWithParam<std::string> {
 protected:
  Workers() { std::filesystem::remove_all(folder_); }
  ~Workers() override { std::filesystem::remove_all(folder_); }

  Options Play(const std::string& scene) const {
    return {.isHeadless = true, .seed = 1, .dataFolder = folder_, .scene = scene};
  }

 private:
  const std::filesystem::path folder_ = std::filesystem::path(testing::TempDir()) / "workers-test";
};

TEST_F(Workers, KeepAStoreStockedForAnHour) {
  const engine::LogCapture log;
  Session session(Play("TryOffice"));
  session.Run(1);
  game::UpgradeManager::Instance().SetRvBoost(game::UpgradeType::EXTRA_CUSTOMER, 2);
  int sold = 0;
  framework::EventCenter::RegisterEvent<game::OnItemSellEvent>(
      {&game::UpgradeManager::Instance(), [&](game::OnItemSellEvent& event) { sold += event.Num; }});

  const game::HRTaskManager& jobs = game::HRTaskManager::Instance();
  const int jobNum = jobs.PendingCount() + jobs.ActiveCount();
  std::map<std::string, int> lastOpen;  // the minute in which each job was last in the pool
  IdleHands hands;
  int soldBefore = 0;
  for (int minute = 0; minute < 60; ++minute) {
    for (int frame = 0; frame < 60 * kFramesASecond; ++frame) {
      session.RunFrame(1.0 / kFramesASecond);
      hands.Look(1.0 / kFramesASecond);
      std::vector<game::HRTaskWeightEntry> entries;
      jobs.FillInspectorWeightEntries(entries);
      for (const auto& job : entries) {
        if (!job.isAssigned) lastOpen[job.taskId] = minute;
      }
    }
    if (minute % 5 == 4) EXPECT_GT(sold, std::exchange(soldBefore, sold) + 50) << "in minute " << minute;
  }
  EXPECT_EQ(jobs.PendingCount() + jobs.ActiveCount(), jobNum);
  for (const auto& [job, minute] : lastOpen) EXPECT_GE(minute, 57) << job;
  EXPECT_LT(hands.longest, 6);
  EXPECT_EQ(log.Text(engine::LogLevel::Error) + log.Text(engine::LogLevel::Exception), "");
}

}  // namespace
}  // namespace app

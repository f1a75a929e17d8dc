// Buying the first store with its real stations.

#include <gtest/gtest.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/base/Log.h"
#include "game/progression/UnlockNode.h"
#include "game/store/CashRegister.h"
#include "game/store/MainPlayerController.h"
#include "game/store/NaturalProducer.h"
#include "game/store/Shelf.h"
#include "game/tables/config/MapUnlockConfigTable.h"
#include "game/tables/save/SaveDataManager.h"

namespace app {
namespace {

void GoTo(Session& session, const glm::vec3& place, double seconds) {
  game::MainPlayerController::Instance()->Owner().SetPosition(place);
  session.Run(seconds);
}

template <class T>
bool Stands(const char* key) {
  const auto* node = game::MapUnlockConfigTable::Instance().TryGetUnlockNode(key);
  const T* thing = node->Owner().FindBelow<T>();
  return thing && thing->Owner().LocalScale() == glm::vec3(1);
}

TEST(Buying, TheStartMoneyBuysAStoreThatStandsAfterARestart) {
  const engine::LogCapture log;
  const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "buying-test";
  std::filesystem::remove_all(folder);
  const Options play{.isHeadless = true, .seed = 1, .dataFolder = folder, .scene = "TryUnlock"};
  const auto expectStore = [] {
    EXPECT_TRUE(Stands<game::CashRegister>("1_1"));
    EXPECT_TRUE(Stands<game::Shelf>("1_2"));
    EXPECT_TRUE(Stands<game::NaturalProducer>("1_3"));
    EXPECT_FALSE(Stands<game::NaturalProducer>("1_4"));
    EXPECT_EQ(game::SaveDataManager::Instance().CurrentMoney(), 0);
  };
  {
    Session session(play);
    session.Run(3);
    GoTo(session, {2.5f, 0, 0}, 2);
    for (const char* key : {"1_1", "1_2", "1_3"}) {
      GoTo(session, game::MapUnlockConfigTable::Instance().TryGetUnlockNode(key)->Owner().Position(), 3);
    }
    expectStore();
  }
  {
    Session session(play);
    session.Run(1);
    expectStore();
  }
  EXPECT_EQ(log.Text(engine::LogLevel::Error) + log.Text(engine::LogLevel::Exception), "");
  std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace app

// Buying the first store with its real stations.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/progression/StoreTest.h"
#include "game/save/SaveTogether.h"
#include "game/save/StateProperties.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/Shelf.h"

namespace app {
namespace {

using game::SaveDataManager;

// Sends the player to the pads of one scene and checks what stands there and what money is left,
// both within a session and after a restart. The fixture keeps one folder per process and removes
// it before and after each test, so a second Session made from the same options reads what the
// first one saved. Faults in the log are gathered from construction on and judged in the
// destructor, once the sessions of the test body are gone.
class Buying : public testing::Test {
 protected:
  Buying() { std::filesystem::remove_all(folder_); }
  ~Buying() override {
    EXPECT_EQ(log_.Faults(), "");
    std::filesystem::remove_all(folder_);
  }

  Options Play() const {
    return {.isHeadless = true, .seed = 1, .dataFolder = folder_, .scene = "TryUnlock"};
  }
  static game::UnlockNode& Node(const std::string& key) { return *game::UnlockNode::TryGetUnlockNode(key); }
  static void GoTo(Session& session, const glm::vec3& place, double seconds) {
    game::MainPlayerController::Instance()->Owner().SetPosition(place);
    session.Run(seconds);
  }
  template <class T>
  static bool Stands(const char* key) {
    // A thing at any scale other than exactly 1 doesn't count as standing, even if it was found.
    const T* thing = Node(key).Owner().FindBelow<T>();
    return thing && thing->Owner().LocalScale() == glm::vec3(1);
  }

 private:
  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / ("buying-test-" + std::to_string(getpid()));
  engine::LogCapture log_;
};

TEST_F(Buying, TheStartMoneyIsEnoughForAStoreThatStandsAfterARestart) {
  const auto expectStore = [] {
    EXPECT_TRUE(Stands<game::CashRegister>("1_1"));
    EXPECT_TRUE(Stands<game::Shelf>("1_2"));
    EXPECT_TRUE(Stands<game::NaturalProducer>("1_3"));
    EXPECT_FALSE(Stands<game::NaturalProducer>("1_4"));
    // Nothing is left over, so the start money covers the first three nodes and not the fourth.
    EXPECT_EQ(SaveDataManager::Instance().CurrentMoney(), 0);
  };
  {
    // The block ends this Session before the next one opens the same folder, so the second check
    // can rest only on what was saved.
    Session session(Play());
    session.Run(3);
    GoTo(session, {2.5f, 0, 0}, 2);
    for (const char* key : {"1_1", "1_2", "1_3"}) GoTo(session, Node(key).Owner().Position(), 3);
    expectStore();
  }
  Session session(Play());
  session.Run(1);
  expectStore();
}

TEST_F(Buying, WhatIsEarnedIsEitherPaidOrStillThere) {
  Session session(Play());
  session.Run(1);
  GoTo(session, {2.5f, 0, 0}, 2);
  SaveDataManager::Instance().ChangeMoneyAmount(500);
  engine::Random chance(5);
  for (int steps = 0; steps < 120; ++steps) {
    const auto pads = game::UnlockPlot::UnlockPlots();
    // Without a pad there is no last one to ask for its key, so an empty list must lead to a node
    // by number.
    const bool isAnywhere = pads.empty() || chance.Range(0, 3) == 0;
    const std::string key = isAnywhere ? engine::Format("1_{0}", chance.Range(1, 13)) : pads.back()->Key;
    GoTo(session, Node(key).Owner().Position(), chance.Range(0.02f, 2.0f));
    game::SaveTogether();
    ASSERT_EQ(game::CountMoney(), game::PlayerPrefsProperties::TotalMoneyGained()) << "after step " << steps;
  }
  EXPECT_GE(game::PlayerPrefsProperties::UserLevel(), 7);
}

}  // namespace
}  // namespace app

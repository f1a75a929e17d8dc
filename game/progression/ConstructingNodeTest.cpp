#include "framework/ServerTimeHelper.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/progression/ConstructingNode.h"
#include "game/progression/StoreTest.h"

namespace game {
namespace {

constexpr int64_t kNow = 1800000000;

class ConstructingNodeTest : public StoreTest {
 protected:
  ConstructingNodeTest() {
    SwitchOn("EnableRemodelSystem");
    WriteTable("GameConfig", "pk_key,value\nRemodelUnlockStoreNum,0\n");
    WriteTable("RemodelBuildTimerConfig", "pk_key,star_1\nstore_1,1\n");
    WriteTable("RemodelConfig", "pk_key,build_timer,node_cost_multiplier\nstore1_1,24000,1\n");
    WriteGraph({"1_1 Building 5 -", "1_2 Building 5 1_1"});
    backend = [](const engine::HttpQuery&) { return "timestamp=" + std::to_string(kNow) + ";;;"; };
  }

  // Stands where the player does. Its time isn't known yet.
  ConstructingNode& Build() {
    Open();
    RemodelSystemManager::Instance().IncrementStoreLevel(MapName::Map1_FarmersMarket);
    const auto site =
        engine::Blueprint::Parse("object Site at -10 0\n  Area Radius=1\n  ConstructingNode\n", "site");
    auto& node = *site->Copy().Find<ConstructingNode>();
    node.Init("1_1", {&node, [this] { ++ends_; }});
    return node;
  }
  static void TellTime() {
    framework::ServerTimeHelper::Instance().GetServerTime();
    Wait(1.1);
  }
  static engine::DateTime StoredEnd() {
    return RemodelSystemManager::Instance().GetContructingNodeEndTime("1_1");
  }
  int ends_ = 0;
};

TEST_F(ConstructingNodeTest, EndsWhenItsTimeIsOverOrCutShort) {
  const engine::Ref<ConstructingNode> site = &Build();
  site->ShortenConstructingTime(3);
  EXPECT_EQ(StoredEnd(), engine::DateTime::Max()) << "a time that nobody knows can't be cut short";
  EXPECT_EQ(site->SkipTimerGemAmount(), -1);
  TellTime();
  EXPECT_NEAR(site->SkipTimerGemAmount(), 20, 1);
  site->ShortenConstructingTime(3);
  EXPECT_NEAR(static_cast<double>(StoredEnd().UnixSeconds() - kNow), 420, 3);
  site->ShortenConstructingTime(7);
  site->EndTimmerEvent();
  Wait(0.1);
  EXPECT_EQ(ends_, 1);
  EXPECT_FALSE(site);
  EXPECT_FALSE(RemodelSystemManager::Instance().IsContructingNode("1_1"));
}

TEST_F(ConstructingNodeTest, TakesLongerTheMoreOfTheStoreStands) {
  Build();
  EXPECT_NEAR(ConstructingNode::SecondsToBuild(), 600, 1);
  StoreProgressManager::Instance().IncrementUnlockedNum(MapName::Map1_FarmersMarket, false);
  EXPECT_NEAR(ConstructingNode::SecondsToBuild(), 6000, 1);
}

TEST_F(ConstructingNodeTest, LetsGoOfTheMenuWhenItEndsBelowThePlayer) {
  const LockCount menu;
  ConstructingNode& site = Build();
  Wait(0.2);
  EXPECT_EQ(menu.count, 1);
  TellTime();
  site.EndTimmerEvent();
  Wait(0.2);
  EXPECT_EQ(menu.count, 0);
}

}  // namespace
}  // namespace game

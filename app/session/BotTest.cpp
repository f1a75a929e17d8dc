// The first store in the hands of somebody who plays on and on.

#include <gtest/gtest.h>

#include "app/session/Playthrough.h"
#include "engine/base/Folders.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/store/player/MainPlayerController.h"

namespace app {
namespace {

// Few, for an hour has many. Nobody walks through a wall for it: the game moves in shorter steps by
// itself.
constexpr int kFramesASecond = 10;
constexpr double kMinute = 60;

// By then the store is whole, and has been for some time.
TEST(Bot, BuysMostOfTheFirstStoreAndNobodyIsStuck) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  Playthrough game(session, kFramesASecond);
  game.Run(50 * kMinute);
  EXPECT_LT(game.FirstPurchase(), 20);
  EXPECT_LT(game.LongestGap(10 * kMinute), 3 * kMinute);
  EXPECT_GE(game.BoughtNodeNum() * 2, game.NodeNum());
  EXPECT_EQ(game.Stuck(), "");
  game::AutoPlaySetting::StopAutoPlay();
  game.Run(2);  // there is nobody to look at any more
}

// He would pass all stations without a look until he had come there.
TEST(Bot, TakesOverFromWhoeverIsOnHisWaySomewhere) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(6);
  game::MainPlayerController& player = *game::MainPlayerController::Instance();
  player.AutoPathToAtm();
  ASSERT_TRUE(player.IsAutoPathing());
  game::AutoPlaySetting::StartAutoPlay();
  session.Run(0.1);
  EXPECT_FALSE(player.IsAutoPathing());
}

}  // namespace
}  // namespace app

/*
 * Checks that RvTime reads 60, the default built into SandTimerValues, then ends a frame.
 */
#include "framework/FrameworkTest.h"
#include "game/tables/config/SandTimerConfig.h"

namespace game {
TEST(X, Y) {
  EXPECT_EQ(SandTimerConfig::RvTime(), 60);
  engine::Frame::End();
}
}  // namespace game

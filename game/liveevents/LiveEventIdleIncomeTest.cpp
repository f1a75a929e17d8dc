/*
 * Checks that idle income charges within its configured minute, also after the clock was set back.
 */
#include "engine/base/Clock.h"
#include "game/liveevents/LiveEventIdleIncome.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

TEST_F(ConfigTest, AnEventsStoreDoesNotWaitForTheDayOfAClockThatWasAhead) {
  Apply({{"GameConfig", "pk_key,value\ncollectChargingTime,1\n"}});
  engine::FakeClock clock;
  // A new save starts empty, a day later it is full, and 400 days back it starts over from the new
  // now.
  for (const int days : {0, 1, -400}) {
    clock.Advance(engine::TimeSpan::FromDays(days));
    const LiveEventIdleIncome income("Event1000");
    EXPECT_EQ(income.GetChargingProgress(), days == 1 ? 1 : 0);
    clock.Advance(engine::TimeSpan::FromMinutes(60));
    EXPECT_EQ(income.GetChargingProgress(), 1) << days;
  }
}

}  // namespace
}  // namespace game

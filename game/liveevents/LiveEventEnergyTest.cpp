/*
 * Plays LiveEventEnergy against a fake clock, with one point per ten minutes and a limit of 20
 * unless a test applies another table. Time passes in two ways: AfterPlaying recharges a living
 * object second by second, while AfterAbsence moves the clock and reads a new object made from the
 * save. The first object stays alive meanwhile and goes on from its own balance.
 */
#include "engine/base/Clock.h"
#include "game/liveevents/LiveEventEnergy.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

constexpr double kMinute = 60;

class LiveEventEnergyTest : public ConfigTest {
 protected:
  LiveEventEnergyTest() {
    Apply({{"GameConfig", "pk_key,value\nLiveEventMinutePerEnergy,10\nLiveEventEnergyLimit,20\n"}});
  }

  // What he has after some minutes in which the game runs, or doesn't.
  int AfterPlaying(LiveEventEnergy& energy, double minutes) {
    for (int second = 0; second < minutes * kMinute; ++second) {
      clock.Advance(1);
      energy.Recharge();
    }
    return energy.TotalEnergy();
  }
  int AfterAbsence(double minutes) {
    clock.Advance(minutes * kMinute);
    return LiveEventEnergy("Event1000").TotalEnergy();
  }

  engine::FakeClock clock;
};

TEST_F(LiveEventEnergyTest, ComesBackWithTimeUpToItsLimit) {
  LiveEventEnergy energy("Event1000");
  EXPECT_EQ(energy.TotalEnergy(), 20);
  EXPECT_TRUE(energy.ChangeEnergy(-15));
  EXPECT_EQ(AfterPlaying(energy, 3), 5);
  // Spending doesn't restart the ten minutes: 3 + 6.9 = 9.9 bring nothing, 0.2 more bring the
  // point.
  EXPECT_TRUE(energy.ChangeEnergy(-2));  // the next comes when it would have come
  EXPECT_EQ(AfterPlaying(energy, 6.9), 3);
  EXPECT_EQ(AfterPlaying(energy, 0.2), 4);
  // More than he has is refused as a whole, and the 4 stay.
  EXPECT_FALSE(energy.ChangeEnergy(-5));
  EXPECT_EQ(energy.TotalEnergy(), 4);
  EXPECT_EQ(AfterAbsence(60), 10);
  EXPECT_EQ(AfterAbsence(600), 20);
}

TEST_F(LiveEventEnergyTest, WhatWasBoughtAboveTheLimitStays) {
  LiveEventEnergy energy("Event1000");
  energy.ChangeEnergy(40);
  EXPECT_EQ(AfterPlaying(energy, 15), 60);
  EXPECT_EQ(AfterAbsence(5000), 60);
  // 60 - 41 = 19, one below the limit, so the wait begins here: nothing after 9 minutes, a point
  // after 11.
  energy.ChangeEnergy(-41);  // of what this one still knows
  EXPECT_EQ(AfterAbsence(9), 19);
  EXPECT_EQ(AfterAbsence(2), 20);
}

TEST_F(LiveEventEnergyTest, StaysWhereTheTableForgetsHowFastItComes) {
  Apply({{"GameConfig", "pk_key,value\nLiveEventEnergyLimit,20\n"}});
  LiveEventEnergy energy("Event1000");
  energy.ChangeEnergy(40);
  energy.ChangeEnergy(-5);
  // 20 + 40 - 5 = 55, with no rate to recharge by.
  EXPECT_EQ(AfterPlaying(energy, 0.5), 55);
}

TEST_F(LiveEventEnergyTest, DoesNotWaitForTheDayOfAClockThatWasAhead) {
  LiveEventEnergy energy("Event1000");
  energy.ChangeEnergy(40);
  EXPECT_EQ(AfterAbsence(-5000), 60);
  energy.ChangeEnergy(-50);
  // He had 10 left; a saved time that lies ahead fills him up to the limit.
  EXPECT_EQ(AfterAbsence(-5000), 20);
}

TEST_F(LiveEventEnergyTest, StaysWhenTheRulesChange) {
  LiveEventEnergy energy("Event1000");
  Apply({{"GameConfig", "pk_key,value\nLiveEventMinutePerEnergy,5\nLiveEventEnergyLimit,30\n"}});
  energy.OnFlightUpdate();
  EXPECT_EQ(energy.TotalEnergy(), 20);
  // 26 minutes at the new rate of 5 bring 5 points.
  EXPECT_EQ(AfterAbsence(26), 25);

  // This object still counts from 20, so it comes to 60.
  energy.ChangeEnergy(40);
  Apply({{"GameConfig", "pk_key,value\nLiveEventMinutePerEnergy,20\nLiveEventEnergyLimit,10\n"}});
  EXPECT_EQ(AfterAbsence(1), 60) << "between two starts, too";
  energy.ChangeEnergy(-45);
  Apply({{"GameConfig", "pk_key,value\nLiveEventMinutePerEnergy,1\nLiveEventEnergyLimit,12\n"}});
  // 60 - 45 = 15 is above the new limit of 12, and is neither cut nor raised.
  EXPECT_EQ(AfterAbsence(1), 15);
}

}  // namespace
}  // namespace game

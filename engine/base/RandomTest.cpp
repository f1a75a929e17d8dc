/*
 * Tests the generator for fixed numbers by seed, for the ends of its ranges and for foretold
 * draws.
 */
#include <gtest/gtest.h>

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

TEST(Random, TheSameSeedGivesTheSameNumbersEverywhere) {
  Random random(1);
  // Fixed results, so that a change to the mixing or to the scaling in Range shows.
  EXPECT_EQ(random.Bits(), 0x910a2dec89025cc1);
  EXPECT_EQ(random.Range(0, 1000), 745);
  Random again(1);
  again.Bits();
  EXPECT_EQ(again.Range(0, 1000), 745);
}

TEST(Random, RangesAreHalfOpenFromEitherSide) {
  Random random(7);
  std::map<int, int> up;
  std::map<int, int> down;
  for (int i = 0; i < 30'000; ++i) {
    ++up[random.Range(-1, 2)];
    ++down[random.Range(2, -1)];
  }
  ASSERT_EQ(up.size(), 3u);
  ASSERT_EQ(down.size(), 3u);
  EXPECT_EQ(up.begin()->first, -1);
  EXPECT_EQ(down.begin()->first, 0);
  // 30,000 draws over three numbers make about 10,000 each.
  for (const auto& [number, count] : up) EXPECT_NEAR(count, 10'000, 500) << number;
  EXPECT_EQ(random.Range(5, 5), 5);
  // Twice 30,000 and one more, as equal ends draw too.
  EXPECT_EQ(random.CountDraws(), 60'001);
  // The distance between these ends doesn't fit an int.
  const int wide = random.Range(INT32_MIN, INT32_MAX);
  EXPECT_NE(wide, random.Range(INT32_MIN, INT32_MAX));
}

TEST(Random, ATestCanAskForTheEnds) {
  // Gives a fresh Shared, whose draws count from 0.
  ResetStatics();
  Random::Shared().Foretell({0, 1, 1, 0.5f});
  EXPECT_EQ(Random::Shared().Value(), 0);
  EXPECT_EQ(Random::Shared().Value(), 1);
  EXPECT_EQ(Random::Shared().Range(0, 10), 9);
  EXPECT_EQ(Random::Shared().Range(10, 0), 5);
  EXPECT_EQ(Random::Shared().CountDraws(), 4);
}

}  // namespace
}  // namespace engine

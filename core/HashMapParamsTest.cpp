/*
 * Tests the prime numbers that serve as table sizes and the parameters that choose among them. The
 * first test checks Primes alone, the next two the starting sizes, growth and clamping of
 * HashMapParams, and the last one that a chosen size really has room for the entries it was chosen
 * for.
 */
#include <gtest/gtest.h>

#include "core/HashMapParams.h"

namespace core {

TEST(Primes, AreFoundAsTheLadderNeedsThem) {
  for (int prime : {2, 3, 97, 2146435069}) EXPECT_TRUE(Primes::IsPrime(prime)) << prime;
  for (int64_t other : {-3ll, 0ll, 1ll, 4ll, 9ll, 9223372036854775807ll}) {
    EXPECT_FALSE(Primes::IsPrime(other)) << other;
  }

  // A tie goes to the larger prime: 120 is 7 away from both 113 and 127, and 9 is 2 away from both
  // 7 and 11.
  const std::pair<int, int> nearest[] = {{119, 113}, {120, 127}, {90, 89}, {9, 11}, {1000, 997}, {-5, 2}};
  for (const auto& [value, prime] : nearest) EXPECT_EQ(Primes::NearestTo(value), prime) << value;

  EXPECT_EQ(Primes::Next(4, 101), 7);
  EXPECT_EQ(Primes::Next(5, 101), 7);
  EXPECT_EQ(Primes::Next(int64_t{12389291}), 12389317);

  struct {
    int current, hashPrime, steps, size;
  } const sizes[] = {{2, 101, 0, 3},
                     {3, 101, 0, 5},
                     {34, 101, 1, 47},
                     {12389291, 101, 0, 12389291},
                     {12389292, 101, 0, 12389317},
                     {30, 3, 0, 41},
                     {30, 2, 0, Primes::MaxValue}};
  for (const auto& [current, hashPrime, steps, size] : sizes) {
    EXPECT_EQ(Primes::NextHashableSize(current, hashPrime, steps), size) << current;
  }
}

TEST(HashMapParams, StartAndGrowAlongTheLadder) {
  const std::pair<int, int> starts[] = {{0, 3},   {1, 3},     {5, 11},     {10, 17},
                                        {13, 23}, {100, 149}, {1000, 1531}};
  for (const auto& [capacity, size] : starts) EXPECT_EQ(HashMapParams(capacity).MinSize, size) << capacity;

  const HashMapParams parameters;
  int size = parameters.MinSize;
  for (int next : {47, 127, 347, 853, 2053, 4861, 11369, 26387, 61091, 141403, 327163, 756853, 1750871,
                   4050019, 9368059, 18736153}) {
    // Feeds each size back in, so the list is one chain from 17: doubled to 34 it gives 47,
    // doubled to 94 it gives 127.
    size = parameters.CalcNextSize(size);
    EXPECT_EQ(size, next);
  }
}

TEST(HashMapParams, HoldWhatMakesSense) {
  EXPECT_EQ(HashMapParams(10, 0.01f).LoadFactor, HashMapParams::LOADFACTOR_MIN);
  EXPECT_EQ(HashMapParams(10, 3).LoadFactor, 1);
  EXPECT_EQ(HashMapParams(10, 0.72f, false, 100).HashPrime, 101);
  EXPECT_FALSE(HashMapParams(10, 0.72f, false, 3).Check());
  // INT_MAX / 0.72 is too large for an int and must be capped, not wrapped to a negative size.
  EXPECT_GT(HashMapParams(INT_MAX).MinSize, 1'000'000'000);
}

TEST(HashMapParams, FindRoomForEveryNumberOfEntries) {
  for (float loadFactor : {0.1f, 0.72f, 0.9f, 1.0f}) {
    for (int entries = 1; entries < 3000; ++entries) {
      // A capacity of 0 keeps MinSize small, so that StoreLoadLimit has to find the size itself.
      HashMapParams parameters(0, loadFactor);
      parameters.StoreLoadLimit(entries);
      ASSERT_GE(parameters.CalcLoadLimit(), entries);
      ASSERT_GE(HashMapParams::FixedCapacity(entries, loadFactor).CalcLoadLimit(), entries);
    }
  }
}

}  // namespace core

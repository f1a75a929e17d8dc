#pragma once

#include <cstdint>
#include <span>

namespace core {

// Prime numbers, and the ladder of those that serve as sizes of hash maps.
class Primes {
 public:
  static constexpr int MinValue = 3;
  static constexpr int MaxValue = 2'146'435'069;
  static constexpr int MaxSizePrime = 12'389'291;
  static constexpr int64_t MaxLongValue = 4'611'686'018'427'387'847;

  static std::span<const int> HashableSizes();

  static bool IsPrime(int64_t value);
  static int NearestTo(int value);
  // Near a number by chance, from `min` up to but without `max`.
  static int GetRandom(int min, int max);

  // The next prime above `current` that is not 1 modulo `hashPrime`; an even `current` passes over the
  // number right after it.
  static int Next(int current, int hashPrime);
  static int64_t Next(int64_t current);

  // The first size of the ladder that is not below `current`, or `steps` sizes further.
  static int NextHashableSize(int current, int hashPrime, int steps = 0);
};

}  // namespace core

/*
 * Finds primes by trial division and picks sizes from a rising ladder of stored ones.
 * NextHashableSize looks on the ladder first and turns to Next when it runs past the end or meets
 * a size that is 1 modulo hashPrime. The int searches stop at MaxValue, and their candidates are
 * int64_t so that stepping beyond the int range can't overflow.
 */
#include "core/Primes.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>

#include "engine/base/Random.h"

namespace core {
namespace {

// Each about 1.15 times the one before, and none of them 1 modulo 101 or 193.
constexpr int sizes[] = {
    5,       11,      17,       23,      29,      37,      47,      59,      71,      89,      107,
    127,     149,     173,      211,     251,     293,     347,     401,     463,     541,     631,
    733,     853,     983,      1151,    1327,    1531,    1777,    2053,    2371,    2729,    3163,
    3643,    4201,    4861,     5623,    6469,    7451,    8573,    9871,    11369,   13093,   15061,
    17327,   19937,   22937,    26387,   30347,   34913,   40153,   46181,   53113,   61091,   70271,
    80819,   92951,   106903,   122953,  141403,  162623,  187027,  215087,  247363,  284477,  327163,
    376241,  432713,  497633,   572281,  658127,  756853,  870391,  1000969, 1151141, 1323851, 1522447,
    1750871, 2013511, 2315567,  2662921, 3062377, 3521747, 4050019, 4657537, 5356187, 6159617, 7083581,
    8146133, 9368059, 10773289, 12389291};

// Every odd number is 1 modulo 2, so below 3 nothing is left to find.
bool IsOneModulo(int hashPrime, int64_t value) {
  return hashPrime < 3 || (value - 1) % hashPrime == 0;
}

}  // namespace

std::span<const int> Primes::HashableSizes() {
  return sizes;
}

bool Primes::IsPrime(int64_t value) {
  // Leaves only odd numbers from 3 up, so even divisors needn't be tried.
  if (value < 3 || value % 2 == 0) return value == 2;
  // Dividing instead of squaring the divisor avoids overflow for large values.
  for (int64_t divisor = 3; divisor <= value / divisor; divisor += 2) {
    if (value % divisor == 0) return false;
  }
  return true;
}

int Primes::NearestTo(int value) {
  if (value < 3) return 2;
  const int64_t first = value | 1;
  if (IsPrime(first)) return static_cast<int>(first);
  for (int64_t distance = 2;; distance += 2) {
    if (first + distance >= MaxValue) return MaxValue;
    // Above is tried before below, so a tie goes up: 8 starts at 9 and gives 11, not 7.
    if (IsPrime(first + distance)) return static_cast<int>(first + distance);
    if (IsPrime(first - distance)) return static_cast<int>(first - distance);
  }
}

int Primes::GetRandom(int min, int max) {
  return NearestTo(engine::Random::Shared().Range(min, max));
}

int Primes::Next(int current, int hashPrime) {
  if (current < MinValue) return MinValue;
  // Every odd candidate would be refused, so the search is skipped.
  if (hashPrime < 3) return MaxValue;
  for (int64_t candidate = (current | 1) + int64_t{2}; candidate < MaxValue; candidate += 2) {
    // After 23 with hashPrime 7, 29 is prime but 28 is a multiple of 7, so the answer is 31.
    if (!IsOneModulo(hashPrime, candidate) && IsPrime(candidate)) return static_cast<int>(candidate);
  }
  return MaxValue;
}

int64_t Primes::Next(int64_t current) {
  if (current < MinValue) return MinValue;
  if (current > MaxLongValue) return MaxLongValue;
  // Stays odd, so steps of 2 miss no later prime.
  int64_t candidate = (current | 1) + 2;
  while (!IsPrime(candidate)) candidate += 2;
  return candidate;
}

int Primes::NextHashableSize(int current, int hashPrime, int steps) {
  if (current < MinValue) return MinValue;
  if (current >= MaxValue) return MaxValue;
  // The binary search relies on the ladder being in ascending order.
  const auto size = std::lower_bound(std::begin(sizes), std::end(sizes), current);
  // Also true when no size reaches `current`, which keeps size[steps] inside the array.
  if (std::end(sizes) - size <= steps) return Next(current + steps, hashPrime);
  // From 12 with one step, 17 is found and 23 chosen; with hashPrime 11, 22 is a multiple, so Next
  // moves on to 29.
  return IsOneModulo(hashPrime, size[steps]) ? Next(size[steps], hashPrime) : size[steps];
}

}  // namespace core

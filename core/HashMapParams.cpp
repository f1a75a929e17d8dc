/*
 * Computes how many buckets a hash map needs for a number of entries, and how many entries a
 * number of buckets may hold. Entries divided by the load factor give a minimum that Primes turns
 * into a size. The Calc methods leave the object as it is, while the Store methods and the reset
 * set StoredSize, from which the limit without an argument is taken.
 */
#include "core/HashMapParams.h"

#include <algorithm>
#include <climits>

namespace core {
namespace {

// As a float, INT_MAX is rounded up to 2^31, so a value that reaches it, infinity or NaN gives
// INT_MAX instead of an undefined cast.
int Truncate(float value) {
  return value < static_cast<float>(INT_MAX) ? static_cast<int>(value) : INT_MAX;
}

}  // namespace

HashMapParams::HashMapParams(int initialCapacity, float loadFactor, bool isFixed, int hashPrime)
    : LoadFactor(loadFactor >= LOADFACTOR_MIN ? std::min(loadFactor, LOADFACTOR_MAX) : LOADFACTOR_MIN),
      HashPrime(Primes::NearestTo(hashPrime & INT_MAX)),
      GrowFactor(isFixed ? 1 : GROWFACTOR_DEFAULT) {
  // Set in the body because both fields are declared before LoadFactor and HashPrime, which an
  // initializer would read too early. By default 10 / 0.72 truncates to 13, which leads to 17
  // buckets.
  MinSize = StoredSize = Primes::NextHashableSize(Truncate(initialCapacity / LoadFactor), HashPrime);
}

const HashMapParams& HashMapParams::Default() {
  static const HashMapParams parameters;
  return parameters;
}

HashMapParams HashMapParams::FixedCapacity(int userCapacity, float loadFactor) {
  HashMapParams parameters(userCapacity, loadFactor, true);
  // MinSize must follow, or a later reset could return to a size that is one entry short.
  parameters.MinSize = parameters.StoreLoadLimit(userCapacity);
  return parameters;
}

int HashMapParams::CalcInternalSize(int loadLimit) const {
  return std::max(MinSize, Primes::NextHashableSize(Truncate(loadLimit / LoadFactor), HashPrime));
}

int HashMapParams::CalcLoadLimit(int internalSize) const {
  return Truncate(LoadFactor * internalSize + 0.5f);
}

int HashMapParams::CalcJump(int hash31, int size) const {
  const uint32_t product = static_cast<uint32_t>(hash31) * static_cast<uint32_t>(HashPrime);
  // The mask keeps the remainder from being negative. Hash 20 with prime 101 and 17 buckets gives
  // 2020 % 16 + 1 = 5. The size must be at least 2.
  return static_cast<int>(product & INT_MAX) % (size - 1) + 1;
}

int HashMapParams::CalcNextSize(int prevSize, int maxSize) const {
  if (IsFixedSize()) return prevSize;
  if (Truncate(maxSize / GrowFactor) < prevSize) return maxSize;
  return Primes::NextHashableSize(Truncate(GrowFactor * prevSize), HashPrime, 1);
}

int HashMapParams::StoreLoadLimit(int loadLimit) {
  StoredSize = CalcInternalSize(loadLimit);
  // Rounding leaves some sizes one entry short.
  while (CalcLoadLimit() < loadLimit && StoredSize < Primes::MaxValue) {
    // At 0.72, 43 entries ask for 59 buckets, but their limit is 42.48 + 0.5 truncated, which is
    // 42.
    StoredSize = Primes::NextHashableSize(StoredSize, HashPrime, 1);
  }
  return StoredSize;
}

int HashMapParams::StoreInternalSize(int internalSize) {
  return StoredSize = std::max(internalSize, MinSize);
}

int HashMapParams::ResetStoredSize() {
  return StoredSize = MinSize;
}

}  // namespace core

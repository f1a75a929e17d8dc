#pragma once

#include "core/Primes.h"

namespace core {

// How a hash map sizes its table: where it starts, how full it gets, and whether it grows.
struct HashMapParams {
  static constexpr int USERCAPACITY_DEFAULT = 10;
  static constexpr int HASHPRIME_DEFAULT = 101;
  static constexpr float LOADFACTOR_DEFAULT = 0.72f;
  static constexpr float LOADFACTOR_MIN = 0.072f;
  static constexpr float LOADFACTOR_MAX = 1.0f;
  static constexpr float GROWFACTOR_MIN = 1.05f;
  static constexpr float GROWFACTOR_DEFAULT = 2.0f;

  int MinSize;
  int StoredSize;
  float LoadFactor;
  int HashPrime;
  float GrowFactor;

  HashMapParams(int initialCapacity = USERCAPACITY_DEFAULT, float loadFactor = LOADFACTOR_DEFAULT,
                bool isFixed = false, int hashPrime = HASHPRIME_DEFAULT);

  static const HashMapParams& Default();
  // Never grows, and holds `userCapacity` entries.
  static HashMapParams FixedCapacity(int userCapacity, float loadFactor = LOADFACTOR_DEFAULT);

  bool IsFixedSize() const { return GrowFactor < GROWFACTOR_MIN; }
  bool Check() const { return MinSize >= 1 && HashPrime >= 4 && GrowFactor >= 1; }

  int CalcInternalSize(int loadLimit) const;
  int CalcLoadLimit(int internalSize) const;
  int CalcLoadLimit() const { return CalcLoadLimit(StoredSize); }
  // How far a probe goes from one bucket to the next: never 0, nor all the way round.
  int CalcJump(int hash31, int size) const;
  int CalcNextSize(int prevSize, int maxSize = Primes::MaxValue) const;

  int StoreLoadLimit(int loadLimit);
  int StoreInternalSize(int internalSize);
  int ResetStoredSize();
};

}  // namespace core

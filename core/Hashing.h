#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "core/Comparator.h"
#include "engine/base/Cipher.h"

namespace core {

// Several hashes made into one. Their order counts.
class Hashing {
 public:
  static constexpr int DefaultHashPrime = 101;

  // For tables that double in size.
  static constexpr std::span<const int> HashPrimes() { return kHashPrimes; }

  template <std::integral First, std::integral... Others>
  requires(sizeof(First) == 4 && ((sizeof(Others) == 4) && ...)) static constexpr uint32_t
      MixHashes(First first, Others... others) {
    auto mixed = static_cast<uint32_t>(first);
    ((mixed = static_cast<uint32_t>(others) ^ (mixed + std::rotl(mixed, 5))), ...);
    return mixed;
  }

  static constexpr uint32_t HashInt64(uint64_t bits) {
    return MixHashes(static_cast<uint32_t>(bits), static_cast<uint32_t>(bits >> 32));
  }

  // That of the hash maps, also for a pointer to nothing.
  template <class T>
  static int SafeGetHashCode(const T& object) {
    if constexpr (std::is_pointer_v<T>) {
      if (!object) return 0;
    }
    return Comparator<T>::GetHashCode(object);
  }
  // Of everything that makes up a value.
  static int MakeHash(const auto&... objects) {
    return static_cast<int>(MixHashes(SafeGetHashCode(objects)...));
  }

  // 32 lower-case hexadecimal digits.
  static std::string MD5(std::string_view input) { return engine::Md5(input); }

 private:
  static constexpr int kHashPrimes[] = {
      53,      97,       101,      193,      389,       769,       1543,      3079,      6151,
      12289,   24593,    49157,    98317,    196613,    393241,    786433,    1572869,   3145739,
      6291469, 12582917, 25165843, 50331653, 100663319, 201326611, 402653189, 805306457, 1610612741};
};

}  // namespace core

#pragma once

#include <bit>
#include <concepts>
#include <cstdint>

namespace core {

// Several hashes made into one. Their order counts.
class Hashing {
 public:
  template <std::same_as<uint32_t>... Others>
  static constexpr uint32_t MixHashes(uint32_t first, Others... others) {
    uint32_t mixed = first;
    ((mixed = others ^ (mixed + std::rotl(mixed, 5))), ...);
    return mixed;
  }

  static constexpr uint32_t HashInt64(uint64_t bits) {
    return MixHashes(static_cast<uint32_t>(bits), static_cast<uint32_t>(bits >> 32));
  }
};

}  // namespace core

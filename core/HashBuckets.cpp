/*
 * Sets up the marks and full bits of an empty table, and empties them again while keeping their
 * memory.
 */
#include "core/HashBuckets.h"

namespace core {

// `size` must be at least 2, because `size - 1` becomes a divisor too.
HashBuckets::HashBuckets(int size, int hashPrime)
    : size_(static_cast<uint32_t>(size)),
      hashPrime_(static_cast<uint32_t>(hashPrime)),
      bySize_(size_),
      byJumps_(size_ - 1),
      marks_(std::make_unique<uint16_t[]>(size_)),
      full_(std::make_unique<uint64_t[]>(Groups())) {}

void HashBuckets::Clear() {
  std::fill_n(marks_.get(), size_, uint16_t{0});
  std::fill_n(full_.get(), Groups(), uint64_t{0});
  longestProbe_ = 0;
}

}  // namespace core

#pragma once

#include <algorithm>
#include <bit>
#include <climits>
#include <cstdint>
#include <memory>

namespace core {

// Remainders by one divisor, without a division.
class Divisor {
 public:
  explicit Divisor(uint32_t value = 1) : value_(value), inverse_(UINT64_MAX / value + 1) {}

  uint32_t Remainder(uint32_t number) const {
    __extension__ using Wide = unsigned __int128;
    return static_cast<uint32_t>(static_cast<Wide>(inverse_ * number) * value_ >> 64);
  }

 private:
  uint32_t value_;
  uint64_t inverse_;
};

// Which buckets of a hash map are full, and how probes run through them. The map keeps its entries at the
// same indices.
//
// An entry lies in the first bucket of its probe that was empty when it came. Each bucket counts the entries
// that had to pass it, so a search ends where no entry went on, however many have been removed since.
class HashBuckets {
 public:
  static constexpr int kNone = -1;

  // From `home` on in equal jumps, which a prime size lets reach every bucket.
  struct Probe {
    uint32_t hash31;
    uint32_t home;
    uint32_t tag;  // tells most keys apart before they are compared
  };

  HashBuckets() = default;
  HashBuckets(int size, int hashPrime);

  int Size() const { return static_cast<int>(size_); }

  // Inlined by order, since handing back the parts costs more than working them out.
  [[gnu::always_inline]] Probe ProbeFor(int hash) const {
    const uint32_t hash31 = static_cast<uint32_t>(hash) & INT_MAX;
    return {hash31, bySize_.Remainder(hash31), std::max(hash31 * 0x9E3779B9u >> 24, 1u)};
  }

  // Whether no entry lies at the probe's home, nor ever had to pass it.
  [[gnu::always_inline]] bool IsUntouched(const Probe& probe) const { return marks_[probe.home] == 0; }

  // The full bucket that `matches`, or none. Most searches end at home, so only that much is
  // inlined; the rest would slow it down.
  template <class Matches>
  [[gnu::always_inline]] int Find(const Probe& probe, Matches matches) const {
    const uint16_t mark = marks_[probe.home];
    if ((mark & kTag) == probe.tag && matches(static_cast<int>(probe.home))) {
      return static_cast<int>(probe.home);
    }
    return mark < kPass ? kNone : FindBeyondHome(probe, matches);
  }

  // Fills the bucket where a new entry belongs. There must be an empty one.
  [[gnu::always_inline]] int Take(const Probe& probe) {
    const uint32_t index = (marks_[probe.home] & kTag) == 0 ? probe.home : PassToEmpty(probe);
    marks_[index] |= probe.tag;
    full_[index / 64] |= Bit(index);
    return static_cast<int>(index);
  }

  // `probe` is the one that filled it.
  void Release(int full, const Probe& probe) {
    const auto end = static_cast<uint32_t>(full);
    if (end != probe.home) {
      const uint32_t jump = JumpOf(probe);
      for (uint32_t index = probe.home; index != end; index = Next(index, jump)) {
        if (marks_[index] < kManyPasses) marks_[index] -= kPass;
      }
    }
    marks_[end] &= ~kTag;
    full_[end / 64] &= ~Bit(end);
  }

  void Clear();

  // The full buckets from the last to the first. Those already passed may be released meanwhile.
  class Walk {
   public:
    Walk() = default;
    explicit Walk(const HashBuckets& buckets)
        : full_(buckets.full_.get()), last_(buckets.Groups() * 64 + 63) {}

    bool MoveNext() {
      rest_ &= rest_ - 1;
      while (rest_ == 0) {
        if (last_ < 64) return false;
        last_ -= 64;
        rest_ = full_[last_ / 64];
      }
      return true;
    }
    int Index() const { return last_ - std::countr_zero(rest_); }

   private:
    const uint64_t* full_ = nullptr;
    uint64_t rest_ = 0;  // of a group of 64 buckets, those still to come
    int last_ = 0;       // the last bucket of the group
  };

  // From the first to the last.
  template <class Visit>
  void VisitUpwards(Visit visit) const {
    for (int group = 0; group < Groups(); ++group) {
      for (uint64_t rest = full_[group]; rest != 0;) {
        const int bit = std::countl_zero(rest);
        rest &= ~(uint64_t{1} << 63 >> bit);
        visit(group * 64 + bit);
      }
    }
  }

 private:
  // A bucket's mark: in the low byte the tag of its entry, 0 while empty; above it the number of entries that
  // passed it, which stays at the greatest once reached.
  static constexpr uint16_t kTag = 0x00FF;
  static constexpr uint16_t kPass = 0x0100;
  static constexpr uint16_t kManyPasses = 0xFF00;

  // Lower buckets have higher bits, so that a walk takes the lowest bit first, which is the quick one.
  static uint64_t Bit(uint32_t index) { return uint64_t{1} << 63 >> index % 64; }
  int Groups() const { return static_cast<int>((size_ + 63) / 64); }

  uint32_t JumpOf(const Probe& probe) const {
    return byJumps_.Remainder(probe.hash31 * hashPrime_ & INT_MAX) + 1;
  }
  uint32_t Next(uint32_t index, uint32_t jump) const {
    index += jump;
    return index >= size_ ? index - size_ : index;
  }

  template <class Matches>
  [[gnu::noinline]] int FindBeyondHome(const Probe& probe, Matches matches) const {
    const uint32_t jump = JumpOf(probe);
    uint32_t index = probe.home;
    for (int jumps = 0; jumps < longestProbe_; ++jumps) {
      index = Next(index, jump);
      const uint16_t mark = marks_[index];
      if ((mark & kTag) == probe.tag && matches(static_cast<int>(index))) return static_cast<int>(index);
      if (mark < kPass) break;
    }
    return kNone;
  }

  // The first empty bucket, once all before it know of the new entry.
  [[gnu::noinline]] uint32_t PassToEmpty(const Probe& probe) {
    const uint32_t jump = JumpOf(probe);
    uint32_t index = probe.home;
    int jumps = 0;
    do {
      if (marks_[index] < kManyPasses) marks_[index] += kPass;
      index = Next(index, jump);
      ++jumps;
    } while ((marks_[index] & kTag) != 0);
    longestProbe_ = std::max(longestProbe_, jumps);
    return index;
  }

  uint32_t size_ = 0;
  uint32_t hashPrime_ = 0;
  Divisor bySize_;
  Divisor byJumps_;
  int longestProbe_ = 0;
  std::unique_ptr<uint16_t[]> marks_;
  std::unique_ptr<uint64_t[]> full_;
};

}  // namespace core

#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "core/Primes.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/base/Value.h"

namespace core {

// Sums and comparisons wrap around at the ends of their type.
class Integers {
 public:
  // The most items of an array, of the side of a square one, and of a side's half.
  static constexpr int MaxArraySize = 2'146'435'069;
  static constexpr int MaxArray2DSize = 46'329;
  static constexpr int MaxArray2DExtent = MaxArraySize / 2;

  // All digits that the type has room for: "0x000000FF".
  template <std::signed_integral T>
  static std::string ToHexString(T self, std::string_view prefix = {}) {
    return std::string(prefix) + engine::ToText(self, sizeof(T) == 8 ? "X16" : "X8");
  }
  // How wide the greatest index of a list of that size is written.
  static constexpr int CalcDigits(int size) {
    int digits = 1;
    for (int last = size - 1; last >= 10; last /= 10) ++digits;
    return digits;
  }
  // A pattern for engine::Format that writes all indexes of such a list equally wide: "[{0,3}]".
  static std::string MakeIndexPreformattedString(int size) {
    return engine::Format("[{{0,{0}}}]", CalcDigits(size));
  }

  // An index of a list of that size by chance; where there is no choice, nothing is drawn.
  static int RandomIndex(int size) {
    if (size == 1) return 0;
    const float drawn = engine::Random::Shared().Value() * static_cast<float>(size) - 1e-6f;
    return std::min(static_cast<int>(drawn), std::max(size - 1, 0));
  }
  // Half of a size, at least 1.
  static constexpr int CalcExtent(std::integral auto size) {
    const int64_t magnitude = size < 0 ? -int64_t{size} : int64_t{size};
    return magnitude <= 3 ? 1 : static_cast<int>(std::min<int64_t>(magnitude / 2, MaxArray2DExtent));
  }

  // The difference, so only for numbers that aren't half the range apart.
  static constexpr int Compare(int lhs, int rhs) {
    return static_cast<int>(static_cast<uint32_t>(lhs) - static_cast<uint32_t>(rhs));
  }
  static constexpr int ReverseCompare(int lhs, int rhs) { return Compare(rhs, lhs); }

  template <std::signed_integral T>
  static constexpr T Abs(T self) {
    return self < 0 ? static_cast<T>(0 - static_cast<std::make_unsigned_t<T>>(self)) : self;
  }
  static constexpr int Sign(int self) { return (self > 0) - (self < 0); }
  static constexpr int SignNoZero(int self) { return self < 0 ? -1 : 1; }

  template <std::integral T>
  static constexpr T AtLeast(T self, std::type_identity_t<T> min) {
    return std::max(self, min);
  }
  template <std::integral T>
  static constexpr T AtMost(T self, std::type_identity_t<T> max) {
    return std::min(self, max);
  }
  // When the bounds are the wrong way round, the lower one counts.
  template <std::integral T>
  static constexpr T Clamp(T self, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return self < min ? min : std::min(self, max);
  }

  // Back to the last place of a list; not from in front of the first one.
  static constexpr int ClampIndex(int index, int size) {
    return size != 0 && index < size ? index : size - 1;
  }
  // Goes on around the ends of a list: -1 is its last place, `size` its first.
  static constexpr int WrapIndex(int index, int size) {
    return size == 0 ? index : static_cast<int>((int64_t{index} % size + size) % size);
  }

  // Whether it differs from the other by that part of it at most.
  template <std::signed_integral T>
  static bool IsRelatively(T self, std::type_identity_t<T> other, float errorPct = 0.05f) {
    using Real = std::conditional_t<sizeof(T) == 8, double, float>;
    const auto apart = static_cast<Real>(static_cast<long double>(self) - static_cast<long double>(other));
    return std::abs(static_cast<float>(other == 0 ? apart : apart / static_cast<Real>(other))) <= errorPct;
  }
  template <std::integral T>
  static constexpr bool IsBetween(T self, std::type_identity_t<T> minInclusive,
                                  std::type_identity_t<T> maxExclusive) {
    return minInclusive <= self && self < maxExclusive;
  }
  static constexpr bool IsIndexTo(int self, int size) { return IsBetween(self, 0, size); }
  // A text or any other collection.
  template <class Collection>
  requires requires(const Collection& collection) { std::size(collection); }
  static constexpr bool IsIndexTo(int self, const Collection& collection) {
    return self >= 0 && std::cmp_less(self, std::size(collection));
  }
  static constexpr bool IsEven(std::integral auto self) { return self % 2 == 0; }
  static bool IsPrime(std::integral auto self) { return Primes::IsPrime(self); }

  static constexpr bool ToBool(int self) { return self != 0; }
  static constexpr int ToInt(bool self) { return self; }
  static constexpr int Truncate(std::integral auto self) { return self != 0; }

  // Numbers, bools and texts as each other. Raises an engine::ConversionError when one can't be the other.
  template <class T>
  static T Cast(engine::Value self) {
    return self.To<T>();
  }
};

}  // namespace core

#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// An enumeration's names are read off the enumeration itself, for values from -8 to 127. One that reaches
// further, or whose values are bits to be combined, says so beside its declaration:
//
//   enum class PopUpType { Settings = 0, ..., NewStore = 61, Invalid = 1000 };
//   constexpr engine::EnumReach ReachOf(PopUpType) { return {.greatest = 61, .alone = {1000}}; }
struct EnumReach {
  int least = -8;
  int greatest = 127;
  int alone[16] = {};  // values far from the others; 0 where there are fewer
  bool isFlags = false;

  constexpr int Count() const {
    int count = greatest - least + 1;
    for (const int value : alone) count += value != 0;
    return count;
  }
  constexpr int At(int index) const {
    const int inRow = greatest - least + 1;
    return index < inRow ? least + index : alone[index - inRow];
  }
};

// The names of an enumeration, at run time.
class Enumeration {
 public:
  struct Member {
    std::string name;
    int64_t value;
  };

  // `listed` is the compiler's own list of the values in `reach`.
  Enumeration(std::string_view listed, EnumReach reach);

  // In the order of their values.
  const std::vector<Member>& Members() const { return members_; }
  // The member's name; for combined flags their names with ", " between; else the number.
  std::string TextOf(int64_t value) const;
  // Reads names, also those of combined flags.
  std::optional<int64_t> Find(std::string_view name, bool ignoreCase = false) const;

 private:
  std::vector<Member> members_;
  bool isFlags_;
};

namespace detail {

template <class E>
constexpr EnumReach Reach() {
  if constexpr (requires { ReachOf(E{}); }) {
    return ReachOf(E{});
  } else if constexpr (std::is_unsigned_v<std::underlying_type_t<E>>) {
    return {.least = 0};
  } else {
    return {};
  }
}

template <class E, E... Values>
constexpr std::string_view ListValues() {
  return __PRETTY_FUNCTION__;
}

template <class E, int... Indices>
std::string_view ListReach(std::integer_sequence<int, Indices...>) {
  return ListValues<E, static_cast<E>(Reach<E>().At(Indices))...>();
}

}  // namespace detail

template <class E>
requires std::is_enum_v<E>
const Enumeration& EnumerationOf() {
  constexpr EnumReach reach = detail::Reach<E>();
  static const Enumeration enumeration(detail::ListReach<E>(std::make_integer_sequence<int, reach.Count()>{}),
                                       reach);
  return enumeration;
}

template <class E>
requires std::is_enum_v<E> std::string EnumText(E value) {
  return EnumerationOf<E>().TextOf(static_cast<int64_t>(value));
}

template <class E>
requires std::is_enum_v<E> std::optional<E> ParseEnum(std::string_view name, bool ignoreCase = false) {
  const auto value = EnumerationOf<E>().Find(name, ignoreCase);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

}  // namespace engine

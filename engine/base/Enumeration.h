#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <limits>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// An enumeration's names are read off the enumeration itself, for values up to 4095. One that reaches
// further, or whose values are bits to be combined, says so beside its declaration:
//
//   enum class CurrencyType { Gem = 1, RvTicket = 2, Money = 4, All = 7 };
//   constexpr engine::EnumReach ReachOf(CurrencyType) { return {.isFlags = true}; }
struct EnumReach {
  int greatest = 4095;
  bool isFlags = false;
};

// The names of an enumeration, at run time.
class Enumeration {
 public:
  struct Member {
    std::string name;
    int64_t value;
  };

  // The compiler's own lists of so many values each, from `least` on; none where no value has a name.
  Enumeration(std::span<const char* const> lists, int least, bool isFlags);

  // In the order of their values.
  const std::vector<Member>& Members() const { return members_; }
  // The member's name; for combined flags their names with ", " between; else the number.
  std::string TextOf(int64_t value) const;
  // Reads names, also those of combined flags.
  std::optional<int64_t> Find(std::string_view name, bool ignoreCase = false) const;
  int64_t Add(std::string_view name);  // gives its value

 private:
  void Read(std::string_view list, int64_t value);

  std::vector<Member> members_;
  bool isFlags_;
};

namespace detail {

constexpr int kListed = 128;  // values at once

template <class E>
constexpr EnumReach Reach() {
  if constexpr (requires { ReachOf(E{}); }) {
    return ReachOf(E{});
  } else {
    return {};
  }
}

template <class E, E... Values>
constexpr const char* ListValues() {
  return __PRETTY_FUNCTION__;
}

template <class E, int Least, int... Places>
constexpr const char* ListFrom(std::integer_sequence<int, Places...>) {
  return ListValues<E, static_cast<E>(Least + Places)...>();
}

template <char Initial>
constexpr char kNextName[] = {',', ' ', Initial, '\0'};

// None when no value in it has a name: such values are written as casts, which begin with a bracket.
template <class E, int Least>
constexpr const char* NamesFrom() {
  constexpr const char* list = ListFrom<E, Least>(std::make_integer_sequence<int, kListed>{});
  constexpr char initial = __builtin_strstr(list, "E = ")[4];
  constexpr const char* values = __builtin_strstr(list, "Values = ") + 10;
  constexpr const char* next = __builtin_strstr(values, kNextName<initial>);
  return values[0] == '(' && next == nullptr ? nullptr : list;
}

template <class E, int Least, int... Indices>
constexpr auto ListNames(std::integer_sequence<int, Indices...>) {
  return std::array{NamesFrom<E, Least + Indices * kListed>()...};
}

template <class E>
Enumeration& NamesOf() {
  using Limits = std::numeric_limits<std::underlying_type_t<E>>;
  constexpr EnumReach reach = Reach<E>();
  constexpr int least = Limits::is_signed ? -kListed : 0;
  constexpr int greatest = std::cmp_less(Limits::max(), reach.greatest) ? Limits::max() : reach.greatest;
  constexpr int lists = (greatest - least) / kListed + 1;
  static constexpr auto names = ListNames<E, least>(std::make_integer_sequence<int, lists>{});
  static_assert(std::ranges::any_of(names, [](const char* list) { return list != nullptr; }),
                "only declared ahead here: include the header that names its values");
  static Enumeration enumeration(names, least, reach.isFlags);
  return enumeration;
}

}  // namespace detail

template <class E>
requires std::is_enum_v<E>
const Enumeration& EnumerationOf() {
  return detail::NamesOf<E>();
}

// One more, for whoever can't stand in the declaration. Its number is the next that is free in this run, so
// only its name is to be kept.
template <class E>
requires std::is_enum_v<E> E AddEnumValue(std::string_view name) {
  return static_cast<E>(detail::NamesOf<E>().Add(name));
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

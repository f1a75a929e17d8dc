#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <functional>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "core/HashText.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Object.h"

namespace core {

namespace detail {

template <class T>
concept RefersToObject = requires(const T& value) {
  { value.GetId() } -> std::same_as<engine::Object::Id>;
};

}  // namespace detail

// What hash maps and searches ask about their keys and values. Specialise it for a type that needs other
// answers everywhere; derive from IComparator for other answers in one map.
template <class T>
struct Comparator {
  // A text is looked up by anything that reads as one, without a copy.
  using Argument = std::conditional_t<std::same_as<T, std::string>, std::string_view, const T&>;

  // Whether there is nothing: no object or a destroyed one, an empty optional, zero, a record of zeros. A
  // text or a list is always something.
  static bool IsNone(Argument value) {
    if constexpr (requires { value.has_value(); }) {
      return !value.has_value();
    } else if constexpr (requires { value.begin(); }) {
      return false;
    } else if constexpr (requires { value == nullptr; }) {
      return value == nullptr;
    } else if constexpr (std::default_initializable<T> && std::equality_comparable<T>) {
      return value == T{};
    } else {
      return false;
    }
  }

  static bool Equals(Argument a, Argument b) {
    if constexpr (std::convertible_to<Argument, std::string_view>) {
      return IsSameText(a, b);
    } else if constexpr (detail::RefersToObject<T>) {
      return a.GetId() == b.GetId();
    } else if constexpr (std::floating_point<T>) {
      return a == b || (a != a && b != b);
    } else {
      return a == b;
    }
  }

  static int GetHashCode(Argument value) {
    if constexpr (std::convertible_to<Argument, std::string_view>) {
      return HashText(value);
    } else if constexpr (detail::RefersToObject<T>) {
      return static_cast<int>(value.GetId().slot + value.GetId().generation * 0x9E3779B9u);
    } else if constexpr (std::integral<T> || std::is_enum_v<T>) {
      return sizeof(T) > 4 ? Fold(static_cast<uint64_t>(value)) : static_cast<int>(value);
    } else if constexpr (std::floating_point<T>) {
      if (value == 0) return 0;
      const T number = value == value ? value : std::numeric_limits<T>::infinity();
      return Fold(std::bit_cast<std::conditional_t<sizeof(T) == 4, uint32_t, uint64_t>>(number));
    } else if constexpr (requires { value.has_value(); }) {
      return value ? Comparator<typename T::value_type>::GetHashCode(*value) : 0;
    } else if constexpr (requires { value.GetHashCode(); }) {
      return value.GetHashCode();
    } else {
      return Fold(std::hash<T>{}(value));
    }
  }

  // Negative, 0 or positive. Enumerations go by their names, and what has no order of its own is all equal.
  static int Compare(Argument a, Argument b) {
    if constexpr (std::is_enum_v<T>) {
      return engine::EnumText(a).compare(engine::EnumText(b));
    } else if constexpr (std::floating_point<T>) {
      return a < b ? -1 : a > b ? 1 : (a == a) - (b == b);  // what is no number comes first
    } else if constexpr (std::totally_ordered<T>) {
      return a < b ? -1 : b < a ? 1 : 0;
    } else {
      return 0;
    }
  }

  bool operator==(const Comparator&) const = default;

 private:
  static int Fold(uint64_t value) { return static_cast<int>(value ^ value >> 32); }
};

// Goes by whichever of its types it holds.
template <class... Types>
struct Comparator<std::variant<Types...>> {
  using Argument = const std::variant<Types...>&;

  static bool IsNone(Argument value) {
    return std::visit([]<class T>(const T& held) { return Comparator<T>::IsNone(held); }, value);
  }
  static bool Equals(Argument a, Argument b) {
    return a.index() == b.index() &&
           std::visit([&]<class T>(const T& held) { return Comparator<T>::Equals(held, std::get<T>(b)); }, a);
  }
  static int GetHashCode(Argument value) {
    return std::visit([]<class T>(const T& held) { return Comparator<T>::GetHashCode(held); }, value);
  }

  bool operator==(const Comparator&) const = default;
};

// Answers for the values of one map, chosen at run time. What isn't overridden goes by the type's own rules.
template <class T>
class IComparator {
 public:
  using Argument = typename Comparator<T>::Argument;

  virtual ~IComparator() = default;
  virtual bool IsNone(Argument value) const { return Comparator<T>::IsNone(value); }
  virtual bool Equals(Argument a, Argument b) const { return Comparator<T>::Equals(a, b); }

  static const IComparator& Default() {
    static const IComparator ownRules{};
    return ownRules;
  }
};

// The same for keys.
template <class T>
class IKeyComparator : public IComparator<T> {
 public:
  using typename IComparator<T>::Argument;

  virtual int GetHashCode(Argument key) const { return Comparator<T>::GetHashCode(key); }

  static const IKeyComparator& Default() {
    static const IKeyComparator ownRules{};
    return ownRules;
  }
};

// The key strategy of a map whose owner may set another one: HashMap<K, V, ChosenComparator<K>>.
template <class T>
class ChosenComparator {
 public:
  using Argument = typename IKeyComparator<T>::Argument;

  // None stands for the type's own rules. The strategy must outlive the map.
  ChosenComparator(const IKeyComparator<T>* chosen = nullptr)
      : chosen_(chosen ? chosen : &IKeyComparator<T>::Default()) {}

  bool IsNone(Argument key) const { return chosen_->IsNone(key); }
  bool Equals(Argument a, Argument b) const { return chosen_->Equals(a, b); }
  int GetHashCode(Argument key) const { return chosen_->GetHashCode(key); }

  bool operator==(const ChosenComparator&) const = default;

 private:
  const IKeyComparator<T>* chosen_;
};

}  // namespace core

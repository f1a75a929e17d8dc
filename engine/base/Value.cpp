/*
 * Does the work behind Value on top of its variant: conversion, lookup, text and comparison.
 * Convert visits the content and passes it to ConvertTo, which picks the rule for each pair of
 * held and wanted types at compile time. Lookups in a const value end in shared empty constants
 * when something is missing, so they can be chained without checks. The non-const lookup by name
 * creates what is missing instead.
 */
#include "engine/base/Value.h"

#include <cmath>
#include <limits>

#include "engine/base/Errors.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

// Compares by value and not by bits, so -1 is refused for an unsigned type instead of wrapping
// round.
template <class To, class From>
To FitInteger(From number) {
  if (!std::in_range<To>(number)) throw OverflowError(ToText(number) + " is out of range");
  return static_cast<To>(number);
}

template <class To, class From>
To RoundToInteger(From number) {
  const double rounded = std::nearbyint(static_cast<double>(number));  // halves to the even neighbour
  // The bound itself, since the greatest 64-bit integer is none of the doubles.
  const double bound = std::ldexp(1.0, std::numeric_limits<To>::digits);
  // For int the bound is 2^31, so -2^31 fits and 2^31 doesn't. NaN fails both comparisons and is
  // refused with the rest.
  const bool fits = rounded < bound && rounded >= (std::is_signed_v<To> ? -bound : 0);
  if (!fits) throw OverflowError(ToText(number) + " is out of range");
  return static_cast<To>(rounded);
}

bool ToBool(std::string_view text) {
  const std::string_view word = Trim(text);
  const auto is = [&](std::string_view other) {
    // Setting bit 0x20 makes an ASCII capital small, so `other` must be given in small letters.
    // Both ends are passed, so the lengths must agree too.
    return std::equal(word.begin(), word.end(), other.begin(), other.end(),
                      [](char a, char b) { return (a | 0x20) == b; });
  };
  if (!is("true") && !is("false"))
    throw FormatError("\"" + std::string(text) + "\" is neither true nor false");
  return is("true");
}

char16_t ToChar(std::string_view text) {
  const std::u16string units = ToUtf16(text);
  // Counts UTF-16 units: an empty text fails, and so does a character above U+FFFF, which takes
  // two.
  if (units.size() != 1) throw FormatError("\"" + std::string(text) + "\" is not one character");
  return units[0];
}

DateTime ToDate(std::string_view text) {
  if (const auto date = DateTime::Parse(text)) return *date;
  throw FormatError("\"" + std::string(text) + "\" is no date");
}

// bool and char16_t are arithmetic for the language but follow rules of their own in ConvertTo.
template <class T>
constexpr bool isNumber = std::is_arithmetic_v<T> && !std::same_as<T, bool> && !std::same_as<T, char16_t>;

// The first branch that fits decides, so the order matters: none and equal types come before the
// rules for texts and numbers. A pair that no branch returns for reaches the CastError at the end,
// such as a number to a date, a list to a text, or a real number to a character.
template <class To, class From>
To ConvertTo(const From& held) {
  if constexpr (std::same_as<From, std::monostate>) {
    return To();
  } else if constexpr (std::same_as<From, To>) {
    return held;
  } else if constexpr (std::same_as<To, std::string> && detail::KindOf<From>() != Kind::Object) {
    return ToText(held);
  } else if constexpr (std::same_as<From, std::string>) {
    if constexpr (std::same_as<To, bool>) return ToBool(held);
    if constexpr (std::same_as<To, char16_t>) return ToChar(held);
    if constexpr (std::same_as<To, DateTime>) return ToDate(held);
    if constexpr (isNumber<To>) return ToNumber<To>(held);
  } else if constexpr (std::same_as<To, bool> && isNumber<From>) {
    return held != 0;
  } else if constexpr (std::same_as<From, bool> && isNumber<To>) {
    return held;
  } else if constexpr (std::same_as<To, char16_t> && std::integral<From> && isNumber<From>) {
    // Goes by way of uint16_t because std::in_range doesn't accept character types.
    return FitInteger<uint16_t>(held);
  } else if constexpr (std::same_as<From, char16_t> && std::integral<To> && isNumber<To>) {
    return FitInteger<To>(static_cast<uint16_t>(held));
  } else if constexpr (isNumber<From> && isNumber<To>) {
    if constexpr (std::floating_point<To>) return static_cast<To>(held);
    if constexpr (std::floating_point<From>) return RoundToInteger<To>(held);
    if constexpr (std::integral<To> && std::integral<From>) return FitInteger<To>(held);
  }
  throw CastError(TypeName<From>() + " doesn't turn into " + TypeName<To>());
}

// Lookups return references, so what they return for a missing thing has to outlive the call.
const Value kNone;
const Value::List kNoItems;
const Value::Map kNoMembers;

}  // namespace

template <class T>
T Value::Convert() const {
  return std::visit([](const auto& held) { return ConvertTo<T>(held); }, content_);
}
// The template's body is in this file, so To links elsewhere only for the types listed here.
// Enumerations arrive as their underlying type.
template std::string Value::Convert() const;
template bool Value::Convert() const;
template char16_t Value::Convert() const;
template int8_t Value::Convert() const;
template uint8_t Value::Convert() const;
template int16_t Value::Convert() const;
template uint16_t Value::Convert() const;
template int32_t Value::Convert() const;
template uint32_t Value::Convert() const;
template int64_t Value::Convert() const;
template uint64_t Value::Convert() const;
template float Value::Convert() const;
template double Value::Convert() const;
template DateTime Value::Convert() const;

Value::Value() = default;
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

Value::Value(DateTime date) : content_(date) {}
Value::Value(std::string text) : content_(std::move(text)) {}
Value::Value(List list) : content_(std::move(list)) {}
Value::Value(Map map) : content_(std::move(map)) {}
Value::Value(Record record) : content_(std::move(record)) {}

Kind Value::GetKind() const {
  return std::visit(
      []<class T>(const T&) { return std::same_as<T, std::monostate> ? Kind::None : detail::KindOf<T>(); },
      content_);
}

// Members() is empty for anything but a map, so asking a number or a list for a name also gives
// none.
const Value& Value::operator[](std::string_view name) const {
  const Value* member = Members().Find(name);
  return member ? *member : kNone;
}

const Value& Value::operator[](size_t index) const {
  const List& items = Items();
  return index < items.size() ? items[index] : kNone;
}

// Works on none as on an empty map, which lets save["player"]["name"] = "Ann" build both levels. A
// mere look through a non-const value therefore adds members too.
Value& Value::operator[](std::string_view name) {
  if (IsNone()) content_.emplace<Map>();
  if (Map* members = As<Map>()) return (*members)[name];
  throw CastError("a value that is no map has no member \"" + std::string(name) + "\"");
}

const Value::List& Value::Items() const {
  const List* items = As<List>();
  return items ? *items : kNoItems;
}

const Value::Map& Value::Members() const {
  const Map* members = As<Map>();
  return members ? *members : kNoMembers;
}

// Maps, lists and records are written as JSON and take no notice of `format`; none gives an empty
// text.
std::string Value::Format(std::string_view format) const {
  return std::visit(
      [&]<class T>(const T& held) -> std::string {
        if constexpr (std::same_as<T, std::monostate>)
          return {};
        else if constexpr (detail::KindOf<T>() == Kind::Object)
          return WriteJson(*this);
        else
          return ToText(held, format);
      },
      content_);
}

// Two values of the same alternative are compared directly. Different alternatives can be equal
// only as numbers, so true is not 1 and "1" is not 1.
bool Value::operator==(const Value& other) const {
  if (content_.index() == other.content_.index()) return content_ == other.content_;
  if (!IsNumber() || !other.IsNumber()) return false;
  // Wide enough for every integer and every double.
  const auto number = [](const auto& held) {
    if constexpr (isNumber<std::remove_cvref_t<decltype(held)>>) return static_cast<long double>(held);
    // Here so that the visitor compiles for every alternative; the test above lets only numbers
    // through to it.
    return 0.0L;
  };
  return std::visit(number, content_) == std::visit(number, other.content_);
}

}  // namespace engine

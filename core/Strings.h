#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Cipher.h"
#include "engine/base/Text.h"
#include "engine/base/TimeSpan.h"

namespace core {

class Strings {
 public:
  static constexpr std::string_view WHITESPACES = "\t\n\r ";
  static constexpr std::string_view LOWERCASE = "abcdefghijklmnopqrstuvwxyz";
  static constexpr std::string_view UPPERCASE = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
  static constexpr std::string_view DIGITS = "0123456789";
  static constexpr std::string_view ALPHA = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
  static constexpr std::string_view ALPHANUM =
      "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
  static constexpr std::string_view HEXADECIMAL = "0123456789ABCDEFabcdef";

  // As engine::ToText has it, but with every digit that it takes to read the same number back.
  template <class T>
  static std::string ToInvariant(const T& value) {
    return engine::ToText(value, std::floating_point<T> ? "R" : "");
  }

  // In small or capital letters of any script. A bool in capitals is "True".
  template <class T>
  static std::string ToInvariantLower(const T& value) {
    return ToLower(ToInvariant(value));
  }
  template <class T>
  static std::string ToInvariantUpper(const T& value) {
    return std::same_as<T, bool> ? ToInvariant(value) : ToUpper(ToInvariant(value));
  }

  static constexpr bool IsEmpty(std::string_view text) { return text.empty(); }
  // A missing text as an empty one, and the other way round.
  static std::string Coerce(const std::optional<std::string>& text) { return text.value_or(""); }
  static std::optional<std::string> NullCoerce(std::string text) {
    return text.empty() ? std::nullopt : std::optional(std::move(text));
  }

  // In UTF-8, as all texts are.
  static std::vector<uint8_t> ToBytes(std::string_view text) { return {text.begin(), text.end()}; }
  static std::string FromBytes(std::span<const uint8_t> bytes) { return {bytes.begin(), bytes.end()}; }
  static std::string ToBase64(std::string_view text) { return engine::ToBase64(text); }
  // Raises an engine::FormatError for any other text.
  static std::string FromBase64(std::string_view text);

  // "4096 B", "4.9 KiB"; the unit changes at 5,000, and then at 1.2 times the next one.
  static std::string FormatBytesKibi(int64_t bytes, std::string_view decimalFmt = "0.# ");
  // The same in steps of 1,000: "5 KB".
  static std::string FormatBytesSI(int64_t bytes, std::string_view decimalFmt = "0.# ");

  // 32 lower-case hexadecimal digits.
  static std::string MakeGUID() { return engine::NewGuid(); }
  // "+0200", "-0530"
  static std::string MakeISOTimezone(engine::TimeSpan offset);
  // The code in capitals for a language by its number, which is its place among their English names; empty
  // for the numbers without a code.
  static std::string_view MakeISO6391(int language);

  // In the order of their characters, as if those to be ignored weren't there.
  static std::strong_ordering Compare(std::string_view a, std::string_view b, std::string_view ignoreChars);
  static std::strong_ordering CompareIgnoreWhitespace(std::string_view a, std::string_view b) {
    return Compare(a, b, WHITESPACES);
  }
  static bool AreEqualIgnoreWhitespace(std::string_view a, std::string_view b) {
    return CompareIgnoreWhitespace(a, b) == 0;
  }

  static bool ContainsOnly(std::string_view text, std::string_view chars) {
    return text.find_first_not_of(chars) == std::string_view::npos;
  }
  // The same in every country.
  static std::string ToLower(std::string_view text);
  static std::string ToUpper(std::string_view text);
  static int CountAny(std::string_view text, std::string_view chars);
  // Of any script.
  static int CountDigits(std::string_view text);
  // In the longest run of them; points between digits don't end it.
  static int CountContiguousDigits(std::string_view text);

  // Names of fields as people read them: "My Value2 Go" for "myValue2Go", "Player Name" for "m_playerName".
  static std::string ExpandCamelCase(std::string_view name);
  // "Reached!" for "<b>Reached!</b>". Of tags in each other only the outer one goes; one that is never closed
  // stays.
  static std::string RemoveHypertextTags(std::string_view text);
};

}  // namespace core

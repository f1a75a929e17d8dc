/*
 * Turns loosely written text into numbers, bracketed indexes, hour offsets and colours, and gives
 * an empty optional when nothing usable is found. Numbers pass through Normalize, which moves the
 * sign to the front, and then through engine::ParseNumber; int32_t is read as int64_t first, which
 * itself falls back on double. Both index readers only choose the brackets and leave the checks to
 * ParseIndex. Nothing is remembered between calls.
 */
#include "core/Parsing.h"

#include <array>
#include <charconv>
#include <cmath>

namespace core {
namespace {

// The same number with its sign in front.
std::string Normalize(std::string_view text) {
  text = engine::Trim(text);
  std::string sign;
  // Both tests together need two characters, so the subtraction below can't wrap.
  if (text.starts_with('(') && text.ends_with(')')) {
    text = engine::Trim(text.substr(1, text.size() - 2));
    // A sign inside the brackets stays where it is: "(-5)" becomes "--5", which is no number.
    sign = '-';
  } else if (text.ends_with('-') || text.ends_with('+')) {
    sign = text.back();
    text = engine::TrimEnd(text.substr(0, text.size() - 1));
  }
  return sign.append(text);
}

// Reads up to two digits off the front.
std::optional<int> TakeNumber(std::string_view& text, int greatest) {
  int number = 0;
  // Two digits at most, so "0800" gives 8 and leaves "00" for the minutes.
  const char* const end = text.data() + std::min<size_t>(text.size(), 2);
  const auto [behind, error] = std::from_chars(text.data(), end, number);
  if (error != std::errc{} || number < 0 || number > greatest) return std::nullopt;
  text.remove_prefix(static_cast<size_t>(behind - text.data()));
  return number;
}

std::optional<Parsing::BracketedIndex> ParseIndex(std::string_view text, size_t bracket, size_t end) {
  // Covers a missing "[" as well, since npos is never below `end`.
  if (bracket >= end || end == std::string_view::npos) return std::nullopt;
  const auto index = engine::ParseNumber<int32_t>(text.substr(bracket + 1, end - bracket - 1));
  if (!index || *index < 0) return std::nullopt;
  return Parsing::BracketedIndex{*index, bracket};
}

}  // namespace

template <>
std::optional<float> Parsing::TryParse(std::string_view text) {
  return engine::ParseNumber<float>(Normalize(text));
}

template <>
std::optional<int64_t> Parsing::TryParse(std::string_view text) {
  const std::string number = Normalize(text);
  // Whole numbers come first because a double holds only 53 bits: INT64_MAX would round up to 2^63
  // and be refused below.
  if (const auto integer = engine::ParseNumber<int64_t>(number)) return integer;
  const auto real = engine::ParseNumber<double>(number);
  // 2^63 is the first value too large for int64_t, and casting it would be undefined. NaN fails
  // the comparison with its own truncation.
  if (!real || std::trunc(*real) != *real || std::abs(*real) >= 0x1p63) return std::nullopt;
  return static_cast<int64_t>(*real);
}

template <>
std::optional<int32_t> Parsing::TryParse(std::string_view text) {
  const auto number = TryParse<int64_t>(text);
  return number && std::in_range<int32_t>(*number) ? std::optional(static_cast<int32_t>(*number))
                                                   : std::nullopt;
}

std::optional<uint64_t> Parsing::ParseHexBits(std::string_view text, size_t mostDigits) {
  text = engine::Trim(text);
  uint64_t bits = 0;
  const char* const end = text.data() + text.size();
  const auto [behind, error] = std::from_chars(text.data(), end, bits, 16);
  // Length counts, not value: "0FFFFFFFF" is refused for four bytes though it would fit. Stopping
  // early, as at the "x" of "0xFF", is refused too.
  if (error != std::errc{} || behind != end || text.size() > mostDigits) return std::nullopt;
  return bits;
}

std::optional<uint8_t> Parsing::TryParseHexByte(char high, char low) {
  const std::array<char, 2> digits{high, low};
  uint8_t byte = 0;
  const auto [behind, error] = std::from_chars(digits.begin(), digits.end(), byte, 16);
  // Without the check of `behind`, "fg" would pass as 15.
  return error == std::errc{} && behind == digits.end() ? std::optional(byte) : std::nullopt;
}

std::optional<Parsing::BracketedIndex> Parsing::TryParseNextIndex(std::string_view text) {
  const size_t bracket = text.find('[');
  // The search starts at the "[", so a "]" before it is ignored.
  return ParseIndex(text, bracket, text.find(']', bracket));
}

std::optional<Parsing::BracketedIndex> Parsing::TryParseLastIndex(std::string_view text) {
  // For empty text the subtraction wraps to npos, which ParseIndex turns down.
  return ParseIndex(text, text.rfind('['), text.size() - 1);
}

std::optional<float> Parsing::TryParseTimezoneOffset(std::string_view text) {
  const size_t digit = text.find_first_of("0123456789");
  const size_t minus = text.find('-');
  const bool isNegative = minus < digit;
  // The minus must touch the first digit, so "-x5" gives none.
  if (digit == std::string_view::npos || (isNegative && minus + 1 != digit)) return std::nullopt;
  text.remove_prefix(digit);
  const auto hours = TakeNumber(text, 23);
  if (!hours) return std::nullopt;
  if (text.starts_with(':')) text.remove_prefix(1);
  // Missing minutes, or more than 59, count as 0. The sign comes last, so "-05:30" is -(5 + 0.5)
  // and not -5 + 0.5.
  const float offset = static_cast<float>(*hours) + static_cast<float>(TakeNumber(text, 59).value_or(0)) / 60;
  return isNegative ? -offset : offset;
}

std::optional<Color32> Parsing::TryParseColor32(std::string_view hex) {
  if (hex.size() < 2) return std::nullopt;
  const bool isMarked = hex.starts_with('#');
  if (isMarked) hex.remove_prefix(1);
  if (hex.starts_with("0x") || hex.starts_with("0X")) {
    hex.remove_prefix(2);
    if (hex.size() < 2) return std::nullopt;
  }
  // With one digit the same character is passed twice below: "F80" becomes FF, 88, 00.
  const size_t digits = isMarked && hex.size() <= 4 ? 1 : 2;  // of each part
  Color32 color{0, 0, 0, 255};
  for (uint8_t* part : {&color.r, &color.g, &color.b, &color.a}) {
    const auto value = hex.size() < digits ? std::nullopt : TryParseHexByte(hex[0], hex[digits - 1]);
    // Parts not reached keep their start values: black, and opaque.
    if (!value) break;
    *part = *value;
    hex.remove_prefix(digits);
  }
  return color;
}

}  // namespace core

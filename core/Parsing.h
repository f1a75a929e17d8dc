#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string_view>

#include "core/Color32.h"
#include "engine/base/Text.h"

namespace core {

// Readers that take whatever makes sense, and give none for the rest.
class Parsing {
 public:
  // A float, int32_t or int64_t as people write it: " 1,000", "(5)" or "5-" for -5, "1e3".
  template <class T>
  static std::optional<T> TryParse(std::string_view text);

  // Nothing but digits; as many as the type has room for may be used, so that "FFFFFFFF" is -1.
  template <std::signed_integral T>
  static std::optional<T> TryParseHex(std::string_view text) {
    const auto bits = ParseHexBits(text, 2 * sizeof(T));
    return bits ? std::optional(static_cast<T>(*bits)) : std::nullopt;
  }
  static std::optional<uint8_t> TryParseHexByte(char high, char low);

  struct BracketedIndex {
    int index;
    size_t bracket;  // where its "[" stands
  };
  // "Items[12]", from the first "[" to the next "]".
  static std::optional<BracketedIndex> TryParseNextIndex(std::string_view text);
  // From the last "[" to the last character, which counts as the closing bracket whatever it is.
  static std::optional<BracketedIndex> TryParseLastIndex(std::string_view text);

  // In hours: -5.5 for "UTC-05:30", 8 for "GMT+0800".
  static std::optional<float> TryParseTimezoneOffset(std::string_view text);

  // "#F80", "#FF8000", "FF8000C0", "0xFF8000". What follows the last digit that can be read doesn't matter.
  static std::optional<Color32> TryParseColor32(std::string_view hex);
  // To show where a colour could not be read.
  static constexpr Color32 DefaultColor32{255, 0, 255, 255};

  // The first line for which `where(line)` holds.
  template <std::predicate<std::string_view> Predicate>
  static std::optional<std::string_view> FindLine(std::string_view text, Predicate where) {
    const auto lines = engine::Split(text, '\n');
    const auto line = std::find_if(lines.begin(), lines.end(), where);
    return text.empty() || line == lines.end() ? std::nullopt : std::optional(*line);
  }

 private:
  static std::optional<uint64_t> ParseHexBits(std::string_view text, size_t mostDigits);
};

}  // namespace core

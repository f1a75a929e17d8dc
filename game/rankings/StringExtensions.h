#pragma once

#include <span>
#include <string>
#include <string_view>

namespace game {

// Nothing in the game uses it yet.
class StringExtensions {
 public:
  // 32 lower-case hexadecimal digits; empty for an empty text.
  static std::string ToMD5(std::string_view str);
  // The same into a place that exists. False, and nothing written, when that is too small or the text empty.
  static bool TryComputeMd5(std::string_view input, std::span<char> output);
};

}  // namespace game

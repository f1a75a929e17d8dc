#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are UTF-8 everywhere. Bytes or code units that don't belong together read as U+FFFD.

namespace engine {

inline constexpr char32_t kReplacement = 0xFFFD;

// The code point that begins at `position`, which moves on behind it.
char32_t NextCodePoint(std::string_view text, size_t& position);
void AppendUtf8(std::string& text, char32_t codePoint);

std::u32string ToCodePoints(std::string_view text);
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
std::string ToUtf8(std::u32string_view text);

bool IsWhiteSpace(char32_t codePoint);

}  // namespace engine

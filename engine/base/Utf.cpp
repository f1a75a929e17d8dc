/*
 * Converts texts between UTF-8, UTF-16 and code points. Reading UTF-8 goes through NextCodePoint
 * and writing it through AppendUtf8, and both put kReplacement in place of what is invalid. The
 * conversions therefore report no errors, and a damaged text comes out with marks in it.
 */
#include "engine/base/Utf.h"

namespace engine {
namespace {

constexpr char32_t kFirstHigh = 0xD800;
constexpr char32_t kFirstLow = 0xDC00;
constexpr char32_t kBehindLow = 0xE000;
constexpr char32_t kFirstInTwoUnits = 0x10000;
constexpr char32_t kGreatest = 0x10FFFF;

bool IsHalf(char32_t unit) {
  return unit >= kFirstHigh && unit < kBehindLow;
}

}  // namespace

// `position` must lie within the text. It moves by one byte at first and past the rest only when
// the sequence is valid, so after a bad one the following bytes are read afresh and loops still
// come to an end.
char32_t NextCodePoint(std::string_view text, size_t& position) {
  const auto first = static_cast<unsigned char>(text[position++]);
  if (first < 0x80) return first;
  const int others = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
  // Keeps the payload of the lead byte: five bits with one byte following, four with two, three
  // with three. For C3 A9 that is 3, then 3 << 6 | 0x29 = 0xE9.
  char32_t codePoint = first & (0x3F >> others);
  size_t next = position;
  for (int i = 0; i < others; ++i, ++next) {
    if (next == text.size() || (text[next] & 0xC0) != 0x80) return kReplacement;
    codePoint = codePoint << 6 | (text[next] & 0x3F);
  }
  // The least code point that needs each length. C0 80 would spell 0 in two bytes and is refused,
  // as 0 is below 0x80.
  constexpr char32_t least[] = {0, 0x80, 0x800, kFirstInTwoUnits};
  // A stray following byte such as 0x80 was counted above as a lead byte with one other, so it has
  // to be ruled out here.
  const bool isLeadByte = first >= 0xC0 && first < 0xF8;
  if (!isLeadByte || codePoint < least[others] || codePoint > kGreatest || IsHalf(codePoint)) {
    return kReplacement;
  }
  position = next;
  return codePoint;
}

void AppendUtf8(std::string& text, char32_t codePoint) {
  if (codePoint > kGreatest || IsHalf(codePoint)) codePoint = kReplacement;
  if (codePoint < 0x80) {
    text += static_cast<char>(codePoint);
    return;
  }
  const int others = codePoint < 0x800 ? 1 : codePoint < kFirstInTwoUnits ? 2 : 3;
  constexpr unsigned char marks[] = {0, 0xC0, 0xE0, 0xF0};
  // The lead byte takes the highest bits, the others six each: 0x20AC becomes E2 82 AC.
  text += static_cast<char>(marks[others] | codePoint >> (6 * others));
  for (int i = others - 1; i >= 0; --i) text += static_cast<char>(0x80 | (codePoint >> (6 * i) & 0x3F));
}

std::u32string ToCodePoints(std::string_view text) {
  std::u32string codePoints;
  codePoints.reserve(text.size());
  for (size_t at = 0; at < text.size();) codePoints += NextCodePoint(text, at);
  return codePoints;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  units.reserve(text.size());
  for (size_t at = 0; at < text.size();) {
    const char32_t codePoint = NextCodePoint(text, at);
    if (codePoint < kFirstInTwoUnits) {
      units += static_cast<char16_t>(codePoint);
    } else {
      units += static_cast<char16_t>(kFirstHigh + ((codePoint - kFirstInTwoUnits) >> 10));
      // The subtraction can be left out here, as 0x10000 has no bits among the lowest ten. U+1F600
      // becomes D83D DE00.
      units += static_cast<char16_t>(kFirstLow + (codePoint & 0x3FF));
    }
  }
  return units;
}

std::string ToUtf8(std::u16string_view text) {
  std::string bytes;
  bytes.reserve(text.size());
  for (size_t i = 0; i < text.size(); ++i) {
    char32_t codePoint = text[i];
    // A half without its partner is no pair and goes on alone to AppendUtf8, which replaces it.
    const bool isPair = codePoint >= kFirstHigh && codePoint < kFirstLow && i + 1 < text.size() &&
                        text[i + 1] >= kFirstLow && text[i + 1] < kBehindLow;
    // The increment also steps over the low half, which would otherwise be read again as a lone
    // one.
    if (isPair) codePoint = kFirstInTwoUnits + ((codePoint - kFirstHigh) << 10) + (text[++i] - kFirstLow);
    AppendUtf8(bytes, codePoint);
  }
  return bytes;
}

std::string ToUtf8(std::u32string_view text) {
  std::string bytes;
  for (const char32_t codePoint : text) AppendUtf8(bytes, codePoint);
  return bytes;
}

bool IsWhiteSpace(char32_t codePoint) {
  if (codePoint < 0x80) return codePoint == ' ' || (codePoint >= '\t' && codePoint <= '\r');
  return codePoint == 0x85 || codePoint == 0xA0 || codePoint == 0x1680 ||
         (codePoint >= 0x2000 && codePoint <= 0x200A) || codePoint == 0x2028 || codePoint == 0x2029 ||
         codePoint == 0x202F || codePoint == 0x205F || codePoint == 0x3000;
}

}  // namespace engine

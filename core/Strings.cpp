/*
 * Turns texts into other forms: case, Base64, sizes in bytes, codes of zones and languages, and
 * names as words. Case changes go through ICU, and digits are counted by code point, so both work
 * for any script. Comparing, counting given characters and splitting names work on single bytes
 * instead. The functions keep no state but two tables that are built on first use.
 */
#include "core/Strings.h"

#include <unicode/locid.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>

#include "engine/base/Errors.h"
#include "engine/base/Pattern.h"

namespace core {
namespace {

// By the engine's numbers of languages.
constexpr std::string_view kLanguages =
    "AF AR EU BY BG CA ZH CS DA NL EN ET FO FI FR DE EL HE HU IS ID IT JA KO LV LT NB PL PT RO RU SH SK SL "
    "ES SV "
    "TH TR UK VI ZH-CN ZH-TW";

// The limits are in bytes whatever the step is, so 1,199,999 is still shown in KiB, as 1171.9. The
// units hold no space; the format brings it, as "0.# " does. Negative counts stay in plain bytes.
std::string FormatBytes(int64_t bytes, int64_t step, const std::array<const char*, 3>& units,
                        std::string_view format) {
  if (bytes < 5'000) return engine::ToText(bytes, format) + "B";
  const int power = bytes < 1'200'000 ? 1 : bytes < 1'200'000'000 ? 2 : 3;
  return engine::ToText(static_cast<double>(bytes) / std::pow(step, power), format) + units[power - 1];
}

// `change` edits the whole text in place, as a change of case can alter its length: "ß" becomes
// "SS".
std::string WithCase(std::string_view text, auto change) {
  icu::UnicodeString letters = icu::UnicodeString::fromUTF8(text);
  change(letters);
  std::string changed;
  return letters.toUTF8String(changed);
}

// ASCII only, whatever the locale; bytes of other letters are neither small nor capital here.
bool IsLower(char letter) {
  return letter >= 'a' && letter <= 'z';
}
bool IsUpper(char letter) {
  return letter >= 'A' && letter <= 'Z';
}
bool IsDigit(char letter) {
  return letter >= '0' && letter <= '9';
}
bool IsDigitAnywhere(char32_t letter) {
  return u_isdigit(static_cast<UChar32>(letter)) != 0;
}

}  // namespace

std::string Strings::ToLower(std::string_view text) {
  // The root locale keeps the result the same everywhere; under a Turkish one "I" would become a
  // dotless "ı".
  return WithCase(text, [](icu::UnicodeString& letters) { letters.toLower(icu::Locale::getRoot()); });
}
std::string Strings::ToUpper(std::string_view text) {
  return WithCase(text, [](icu::UnicodeString& letters) { letters.toUpper(icu::Locale::getRoot()); });
}

std::string Strings::FromBase64(std::string_view text) {
  auto bytes = engine::FromBase64(text);
  if (!bytes) throw engine::FormatError(bytes.Reason());
  return std::move(*bytes);
}

std::string Strings::FormatBytesKibi(int64_t bytes, std::string_view decimalFmt) {
  return FormatBytes(bytes, 1024, {"KiB", "MiB", "GiB"}, decimalFmt);
}
std::string Strings::FormatBytesSI(int64_t bytes, std::string_view decimalFmt) {
  return FormatBytes(bytes, 1000, {"KB", "MB", "GB"}, decimalFmt);
}

std::string Strings::MakeISOTimezone(engine::TimeSpan offset) {
  // The format writes no sign, so it is put in front; zero counts as "+".
  return (offset < engine::TimeSpan() ? "-" : "+") + offset.Format("hhmm");
}

std::string_view Strings::MakeISO6391(int language) {
  // Split once and kept, so the returned views stay valid.
  static const auto codes = engine::Split(kLanguages, ' ');
  // A negative number becomes a huge index and so ends up with the empty result too.
  const auto index = static_cast<size_t>(language);
  return index < codes.size() ? codes[index] : std::string_view();
}

std::strong_ordering Strings::Compare(std::string_view a, std::string_view b, std::string_view ignoreChars) {
  const auto counts = std::views::filter(
      [ignoreChars](unsigned char letter) { return ignoreChars.find(letter) == std::string_view::npos; });
  auto left = a | counts;
  auto right = b | counts;
  // Bytes compare unsigned, which for UTF-8 is the order of the code points. Signed ones would put
  // "é" before "z".
  return std::lexicographical_compare_three_way(left.begin(), left.end(), right.begin(), right.end(),
                                                [](unsigned char x, unsigned char y) { return x <=> y; });
}

int Strings::CountAny(std::string_view text, std::string_view chars) {
  return static_cast<int>(std::ranges::count_if(
      text, [chars](char letter) { return chars.find(letter) != std::string_view::npos; }));
}

int Strings::CountDigits(std::string_view text) {
  return static_cast<int>(std::ranges::count_if(engine::ToCodePoints(text), &IsDigitAnywhere));
}

int Strings::CountContiguousDigits(std::string_view text) {
  int most = 0;
  int run = 0;
  for (const char32_t letter : engine::ToCodePoints(text)) {
    // Skipped without touching the run: "3.4.56" counts as 4 digits, while a space would set it
    // back to 0.
    if (letter == '.') continue;
    run = IsDigitAnywhere(letter) ? run + 1 : 0;
    most = std::max(most, run);
  }
  return most;
}

std::string Strings::ExpandCamelCase(std::string_view name) {
  if (name.size() < 2) return std::string(name);
  // Drops a prefix of one letter, as in "m_playerName" or "kMaxCount". A bare "m_" stays, since
  // nothing would be left.
  if (name[1] == '_') {
    if (name.size() == 2) return std::string(name);
    name.remove_prefix(2);
  } else if (IsLower(name[0]) && IsUpper(name[1])) {
    name.remove_prefix(1);
  }
  std::string words;
  bool isInWord = false;
  for (const char letter : name) {
    // Only a small letter or a digit opens a word, so capitals in a row stay together: "theURL"
    // gives "The URL". An underscore leaves just the space.
    if (isInWord && (IsUpper(letter) || letter == '_')) {
      words += ' ';
      isInWord = false;
    }
    // Only the very first letter is raised, hence "Max count" for "max_count".
    if (words.empty() && IsLower(letter)) {
      words += static_cast<char>(letter - 'a' + 'A');
      isInWord = true;
    } else if (IsLower(letter) || IsUpper(letter) || IsDigit(letter)) {
      words += letter;
      isInWord |= !IsUpper(letter);
    }
  }
  return words;
}

std::string Strings::RemoveHypertextTags(std::string_view text) {
  // An opening tag, the shortest content and the next closing tag of whatever name; the content
  // may span lines. In "<b><i>both</i></b>" the match ends at "</i>", which leaves "<i>both</b>",
  // and the result isn't searched again.
  static const engine::Pattern tags =
      *engine::Pattern::Compile("<(?!/)[^>]*>(.*?)</[^>]*>", {.dotMatchesLineEnd = true});
  return tags.Replace(text, [](const engine::Pattern::Match& match) { return std::string(*match.Group(1)); });
}

}  // namespace core

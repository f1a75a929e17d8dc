/*
 * Fills placeholders in a pattern and splits, trims and replaces UTF-8 text. Format goes from
 * bracket to bracket, copies what stands between them and has ReadPlaceholder take each
 * placeholder apart; the argument then appends itself, by way of a temporary that AppendAligned
 * pads if a width is given. Split and the trimming functions return views into the text they get,
 * which must outlive them, while ToLower and Replace return new text.
 */
#include "engine/base/Text.h"

#include <charconv>

#include "engine/base/Errors.h"

namespace engine {
namespace {

// What stands between "{" and "}".
struct Placeholder {
  size_t index = 0;
  int width = 0;  // negative: the text stands at the left end
  std::string_view format;
};

constexpr int kMostWidth = 10'000;

// Reads "0", "0,5", "0:F2" or "0,5:F2".
std::optional<Placeholder> ReadPlaceholder(std::string_view written) {
  Placeholder place;
  const size_t colon = written.find(':');
  if (colon != std::string_view::npos) place.format = written.substr(colon + 1);
  // The format is cut off before the comma is looked for, since it may hold commas itself: "0:0,0"
  // has no width.
  written = written.substr(0, colon);
  const size_t comma = written.find(',');
  const auto index = ParseNumber<uint32_t>(written.substr(0, comma));
  if (!index) return std::nullopt;
  place.index = *index;
  if (comma == std::string_view::npos) return place;
  const auto width = ParseNumber<int>(written.substr(comma + 1));
  if (!width || std::abs(*width) > kMostWidth) return std::nullopt;
  place.width = *width;
  return place;
}

void AppendAligned(std::string& text, std::string_view value, int width) {
  // Counts code points, not bytes: "é" at width 3 gets two blanks. A value longer than the width
  // stays whole.
  const size_t length = ToCodePoints(value).size();
  const auto places = static_cast<size_t>(std::abs(width));
  const size_t blanks = places > length ? places - length : 0;
  if (width > 0) text.append(blanks, ' ');
  text += value;
  if (width < 0) text.append(blanks, ' ');
}

}  // namespace

std::string detail::Format(std::string_view pattern, std::span<const TextArgument> arguments) {
  // Throws every time, so the lines after each check can rely on it, such as those that read
  // `place`.
  const auto fail = [&](const char* what) { throw FormatError("\"" + std::string(pattern) + "\": " + what); };
  std::string text;
  text.reserve(pattern.size() + 16 * arguments.size());
  for (size_t at = 0; at < pattern.size();) {
    const size_t bracket = std::min(pattern.find_first_of("{}", at), pattern.size());
    text += pattern.substr(at, bracket - at);
    if (bracket == pattern.size()) break;
    at = bracket + 1;
    // A doubled bracket stands for itself, so "{{0}}" gives "{0}". This comes before the search
    // for a placeholder, which would take the second bracket for its content.
    if (at < pattern.size() && pattern[at] == pattern[bracket]) {
      text += pattern[at++];
      continue;
    }
    const size_t end = pattern.find('}', at);
    if (pattern[bracket] == '}' || end == std::string_view::npos) fail("a bracket without its other half");
    const auto place = ReadPlaceholder(pattern.substr(at, end - at));
    if (!place) fail("no number of a value between the brackets");
    if (place->index >= arguments.size()) fail("asks for more values than there are");
    at = end + 1;
    const TextArgument& argument = arguments[place->index];
    if (place->width == 0) {
      argument.append(text, argument.value, place->format);
    } else {
      std::string value;
      argument.append(value, argument.value, place->format);
      AppendAligned(text, value, place->width);
    }
  }
  return text;
}

std::vector<std::string_view> Split(std::string_view text, char separator, EmptyParts empty) {
  std::vector<std::string_view> parts;
  // Runs once more when `start` equals the size, which gives the empty part behind a last
  // separator: "a," is split into "a" and "". An empty text gives one empty part, or none if those
  // are dropped.
  for (size_t start = 0; start <= text.size();) {
    const size_t end = std::min(text.find(separator, start), text.size());
    if (end > start || empty == EmptyParts::Keep) parts.push_back(text.substr(start, end - start));
    start = end + 1;
  }
  return parts;
}

std::string_view TrimStart(std::string_view text) {
  size_t start = 0;
  // `next` moves past a character before it is judged; `start` follows only if that was white
  // space.
  for (size_t next = 0; next < text.size() && IsWhiteSpace(NextCodePoint(text, next));) start = next;
  return text.substr(start);
}

std::string_view TrimEnd(std::string_view text) {
  size_t end = text.size();
  while (end > 0) {
    // Goes back over continuation bytes to the first byte of the last character, so that it is
    // judged whole.
    size_t last = end - 1;
    while (last > 0 && (text[last] & 0xC0) == 0x80) --last;
    size_t next = last;
    if (!IsWhiteSpace(NextCodePoint(text, next))) break;
    end = last;
  }
  return text.substr(0, end);
}

std::string_view Trim(std::string_view text) {
  return TrimStart(TrimEnd(text));
}

std::string ToLower(std::string text) {
  for (char& letter : text) {
    // Changes only ASCII letters; the bytes of longer characters lie outside this range, so "É"
    // stays.
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
  }
  return text;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
  std::string replaced;
  size_t at = 0;
  // An empty `from` would be found without end at the same place, so the text is then returned
  // unchanged.
  while (!from.empty()) {
    const size_t found = text.find(from, at);
    if (found == std::string_view::npos) break;
    replaced.append(text, at, found - at).append(to);
    // Goes on behind the match and never searches what was put in: "aaa" with "aa" replaced by "b"
    // gives "ba".
    at = found + from.size();
  }
  return replaced.append(text, at, std::string_view::npos);
}

}  // namespace engine

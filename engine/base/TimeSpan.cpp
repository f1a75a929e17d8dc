/*
 * Turns seconds into ticks, held within the range of int64_t, and writes a span by a pattern;
 * without one, Format puts the sign first and calls itself with fixed patterns for the rest.
 */
#include "engine/base/TimeSpan.h"

#include "engine/base/DatePattern.h"

namespace engine {

TimeSpan TimeSpan::FromSeconds(double seconds) {
  const double ticks = std::round(seconds * kPerSecond);
  // Has to come before the cast: NaN fails both comparisons below, and casting it to an integer is
  // undefined.
  if (std::isnan(ticks)) return {};
  // The greatest number of ticks has no exact double: the next one above is the first that doesn't fit.
  constexpr double kLimit = 9223372036854775808.0;
  if (ticks >= kLimit) return Max();
  if (ticks <= -kLimit) return Min();
  return TimeSpan(static_cast<int64_t>(ticks));
}

std::string TimeSpan::Format(std::string_view pattern) const {
  // The remainder is taken first, as the least int64_t has no absolute value; what is left is
  // below 10,000,000 and fits an int.
  const auto fraction = static_cast<int>(std::abs(ticks_ % kPerSecond));
  std::string text;
  if (pattern.empty()) {
    if (ticks_ < 0) text += '-';
    text += Format(Days() != 0 ? "d'.'hh':'mm':'ss" : "hh':'mm':'ss");
    if (fraction != 0) text += Format("'.'fffffff");
    return text;
  }
  DatePattern pieces(pattern);
  while (const auto piece = pieces.Next()) {
    // A quoted 'd' must not count as days, so literals go to the default branch.
    switch (piece->isLiteral ? '\0' : piece->letter) {
      case 'd': AppendDigits(text, std::abs(Days()), piece->count); break;
      case 'h': AppendDigits(text, std::abs(Hours()), piece->count); break;
      case 'm': AppendDigits(text, std::abs(Minutes()), piece->count); break;
      case 's': AppendDigits(text, std::abs(Seconds()), piece->count); break;
      case 'f': AppendFraction(text, fraction, piece->count); break;
      default: text.append(static_cast<size_t>(piece->count), piece->letter);
    }
  }
  return text;
}

}  // namespace engine

/*
 * Reads numbers from text strictly: the whole trimmed text has to be a number that fits the type.
 * ParseNumber passes the trimmed text to one of two Parse templates, for integers or for reals,
 * which take off the sign and read the magnitude without it. Failures come back as an empty
 * optional with the reason in `fault`; ToNumber turns that reason into an exception.
 */
#include <locale.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>

#include "engine/base/Errors.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

std::nullopt_t Refuse(NumberFault why, NumberFault* fault) {
  // The caller may pass null if the reason doesn't matter. A success leaves `fault` untouched.
  if (fault) *fault = why;
  return std::nullopt;
}

// Takes the sign off.
bool TakeMinus(std::string_view& text) {
  const bool isNegative = text.starts_with('-');
  // Takes one sign only; what remains of "--1" or "+-1" is refused later.
  if (isNegative || text.starts_with('+')) text.remove_prefix(1);
  return isNegative;
}

template <std::integral T>
std::optional<T> Parse(std::string_view text, NumberFault* fault) {
  const bool isNegative = TakeMinus(text);
  uint64_t magnitude = 0;
  const char* end = text.data() + text.size();
  const auto [behind, error] = std::from_chars(text.data(), end, magnitude);
  // Comes ahead of the range check, so that a text with stray characters is a Format fault however
  // long its digits are.
  if (text.empty() || behind != end) return Refuse(NumberFault::Format, fault);
  constexpr auto greatest = static_cast<uint64_t>(std::numeric_limits<T>::max());
  const uint64_t most = !isNegative ? greatest : std::is_signed_v<T> ? greatest + 1 : 0;
  if (error != std::errc{} || magnitude > most) return Refuse(NumberFault::Overflow, fault);
  // Subtracting as unsigned is well defined for the lowest value too: 128 wraps around and becomes
  // -128 as an int8_t.
  return static_cast<T>(isNegative ? 0 - magnitude : magnitude);
}

// For numbers too great or too small to be told apart by the fast way.
double ParseExtreme(const std::string& digits) {
  static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
  // strtod_l needs a terminating zero, which a string_view doesn't promise; hence the std::string
  // parameter.
  return strtod_l(digits.c_str(), nullptr, plain);
}

template <std::floating_point T>
std::optional<T> Parse(std::string_view text, NumberFault* fault) {
  const bool isNegative = TakeMinus(text);
  if (text == "Infinity") return isNegative ? -INFINITY : INFINITY;
  if (text == "NaN") return std::numeric_limits<T>::quiet_NaN();
  if (text.empty() || (text[0] != '.' && !std::isdigit(static_cast<unsigned char>(text[0])))) {
    return Refuse(NumberFault::Format, fault);
  }
  std::string joined;
  if (text.find(',') != std::string_view::npos) {
    // "1,234.5e-1" is split at the point, so only the part "1,234" loses its comma.
    const size_t point = std::min(text.find_first_of(".eE"), text.size());
    joined = Replace(text.substr(0, point), ",", "").append(text.substr(point));
    text = joined;
  }
  T number = 0;
  const char* end = text.data() + text.size();
  const auto [behind, error] = std::from_chars(text.data(), end, number);
  if (behind != end || error == std::errc::invalid_argument) return Refuse(NumberFault::Format, fault);
  if (error != std::errc{}) {
    // An out-of-range error leaves `number` at 0 and doesn't say which end was passed; this value
    // does.
    const double extreme = ParseExtreme(std::string(text));
    if (extreme > std::numeric_limits<T>::max()) return Refuse(NumberFault::Overflow, fault);
    number = static_cast<T>(extreme);
  }
  return isNegative ? -number : number;
}

}  // namespace

template <class T>
std::optional<T> ParseNumber(std::string_view text, NumberFault* fault) {
  return Parse<T>(Trim(text), fault);
}

template <class T>
T ToNumber(std::string_view text) {
  NumberFault fault{};
  if (const auto number = ParseNumber<T>(text, &fault)) return *number;
  // Quotes the text as it was given, with the white space that ParseNumber trims.
  const std::string quoted = "\"" + std::string(text) + "\"";
  if (fault == NumberFault::Overflow) throw OverflowError(quoted + " is out of range");
  throw FormatError(quoted + (std::integral<T> ? " is no whole number" : " is no number"));
}

#define NUMBER(T)                                                           \
  template std::optional<T> ParseNumber<T>(std::string_view, NumberFault*); \
  template T ToNumber<T>(std::string_view);
NUMBER(int8_t)
NUMBER(uint8_t)
NUMBER(int16_t)
NUMBER(uint16_t)
NUMBER(int32_t)
NUMBER(uint32_t)
NUMBER(int64_t)
NUMBER(uint64_t)
NUMBER(float)
NUMBER(double)
#undef NUMBER

}  // namespace engine

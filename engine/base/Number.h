#pragma once

#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

// Numbers as text and back, the same in every country: "." before the decimals, "," between thousands.
//
// Formats:  none, G       up to 7 digits of a float, 15 of a double: 0.1, 1234.5, 1E+15
//           R             as many digits as it takes to read the very same number back
//           F2, N2, P2    that many decimals; N separates thousands, P gives percent
//           D4, X8        at least that many digits, decimal or hexadecimal; for integers
//           0.##, 00      a picture: "0" is always a digit, "#" one where there is one, "," between them asks
//                         for thousands, "%" for percent; everything else stands for itself
// Halves are rounded away from zero, as the number's shortest text has them: 2.675 with F2 gives 2.68.

namespace engine {

namespace detail {
void AppendInteger(std::string& text, uint64_t magnitude, bool isNegative, int bytes,
                   std::string_view format);
}

template <std::integral T>
void AppendNumber(std::string& text, T number, std::string_view format = {}) {
  const auto bits = static_cast<uint64_t>(number);
  const bool isNegative = std::cmp_less(number, 0);
  detail::AppendInteger(text, isNegative ? 0 - bits : bits, isNegative, sizeof(T), format);
}
void AppendNumber(std::string& text, float number, std::string_view format = {});
void AppendNumber(std::string& text, double number, std::string_view format = {});

// The format R, for those who write many.
void AppendExactNumber(std::string& text, float number);
void AppendExactNumber(std::string& text, double number);

enum class NumberFault : uint8_t { None, Format, Overflow };

// Reads a whole text as a number: white space around it, a sign, digits; for floats and doubles also "."
// and an exponent, "," between the digits in front of the point, and the words NaN and Infinity.
// None when it is no such number, or one that the type can't hold, which `fault` tells apart.
template <class T>
std::optional<T> ParseNumber(std::string_view text, NumberFault* fault = nullptr);

// The same, but raises a FormatError or an OverflowError.
template <class T>
T ToNumber(std::string_view text);

}  // namespace engine

/*
 * Turns integers and floating-point numbers into text, either by a short notation such as "F2" or
 * by a picture such as "#,##0.0#". A format is first parsed into a Notation; the general, exact,
 * padded and hexadecimal forms are dealt with directly, and the rest goes through
 * AppendByNotation. There the digits come from a Decimal, which is asked for them by place: 0 is
 * the units digit, 1 the tens, -1 the first decimal. Text is added to the caller's string, and no
 * state is kept between calls.
 */
#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

#include "engine/base/Decimal.h"
#include "engine/base/Errors.h"
#include "engine/base/Number.h"

namespace engine {
namespace {

template <class Real>
constexpr int kUsualDigits = std::same_as<Real, float> ? 7 : 15;

void AppendPlaces(std::string& text, const Decimal& number, int from, int to) {
  for (int place = from; place >= to; --place) text += number.At(place);
}

// 0.0001 or 123000, but 1E-05 and 1.23E+15 where the number would need more digits than `mostDigits`.
void AppendGeneral(std::string& text, const Decimal& number, int mostDigits) {
  if (number.Count() == 0) {
    text += '0';
    return;
  }
  if (number.IsNegative()) text += '-';
  // The place of the first digit, which is also the power of ten: 123000 has 3 digits and its
  // point after 6, so `exponent` is 5 and `last` is 3.
  const int exponent = number.Point() - 1;
  const int last = number.Point() - number.Count();
  if (exponent > -5 && exponent < mostDigits) {
    AppendPlaces(text, number, std::max(exponent, 0), 0);
    if (last < 0) text += '.';
    AppendPlaces(text, number, -1, last);
  } else {
    text += number.At(exponent);
    if (number.Count() > 1) text += '.';
    AppendPlaces(text, number, exponent - 1, last);
    text += exponent < 0 ? "E-" : "E+";
    AppendNumber(text, std::abs(exponent), "D2");
  }
}

// Rounding comes before the digits are counted, since 9.99 with one decimal gains a place and
// becomes 10.0.
void AppendFixed(std::string& text, Decimal number, int decimals, bool hasThousands) {
  number.Round(decimals);
  if (number.IsNegative()) text += '-';
  for (int place = std::max(number.Point() - 1, 0); place >= 0; --place) {
    text += number.At(place);
    // In 1234567 commas follow the places 6 and 3; place 0 is left out so that none trails.
    if (hasThousands && place > 0 && place % 3 == 0) text += ',';
  }
  if (decimals > 0) text += '.';
  AppendPlaces(text, number, -1, -decimals);
}

// What a picture asks for, such as "#,##0.0#".
struct Picture {
  int integers = 0;       // how many digits stand before the point, ...
  int leastIntegers = 0;  // ... and behind the first "0" among them
  int decimals = 0;
  int leastDecimals = 0;
  bool hasThousands = false;
  bool isPercent = false;

  // For "#,##0.0#" this gives 4 integers with at least 1, 2 decimals with at least 1, and
  // thousands.
  explicit Picture(std::string_view picture) {
    bool isBehindPoint = false;
    for (const char letter : picture) {
      if (letter == '.') isBehindPoint = true;
      if (letter == ',' && integers > 0) hasThousands = true;
      if (letter == '%') isPercent = true;
      if (letter != '0' && letter != '#') continue;
      if (isBehindPoint) {
        ++decimals;
        if (letter == '0') leastDecimals = decimals;
      } else {
        ++integers;
        // Once a "0" was seen each later integer letter counts, so "0##" asks for at least 3
        // digits.
        if (letter == '0' || leastIntegers > 0) ++leastIntegers;
      }
    }
  }
};

// Draws 1234.5 by "#,##0.0#" as "1,234.5": `place` starts at 3, `last` is -1, and the final "#" at
// position -2 is dropped. Other letters, the percent sign among them, are copied where they stand.
void AppendPicture(std::string& text, Decimal number, std::string_view picture) {
  const Picture asked(picture);
  if (asked.isPercent) number = number.InPercent();
  number.Round(asked.decimals);
  if (number.IsNegative()) text += '-';

  int place = std::max(number.Point(), asked.leastIntegers) - 1;
  const int last = -std::max(number.Count() - number.Point(), asked.leastDecimals);
  int position = asked.integers;  // of the digit that is drawn next, counted from the point
  bool isBehindPoint = false;
  for (const char letter : picture) {
    if (letter == '.' && !isBehindPoint) {
      isBehindPoint = true;
      if (last < 0) text += '.';
    } else if (letter == '0' || letter == '#') {
      // Reaches 0 at the last integer letter, so the first one behind the point stands for place
      // -1.
      --position;
      if (isBehindPoint && position >= last) text += number.At(position);
      // The first digit brings along those that the picture has no place for.
      for (; !isBehindPoint && place >= position; --place) {
        text += number.At(place);
        if (asked.hasThousands && place > 0 && place % 3 == 0) text += ',';
      }
    } else if (letter != ',') {
      text += letter;
    }
  }
}

[[noreturn]] void RefuseFormat(std::string_view format) {
  throw FormatError("\"" + std::string(format) + "\" is no format of this number");
}

// A letter with up to two digits, such as "F2", or else a picture.
struct Notation {
  char letter = 'G';  // in upper case; 0: it is a picture
  bool isLower = false;
  int digits = -1;

  explicit Notation(std::string_view format) {
    if (format.empty()) return;
    const std::string_view number = format.substr(1);
    isLower = std::islower(static_cast<unsigned char>(format[0]));
    letter = static_cast<char>(std::toupper(static_cast<unsigned char>(format[0])));
    // Decided before the length is checked, so that a long picture isn't refused.
    const bool isPicture =
        letter < 'A' || letter > 'Z' || number.find_first_not_of("0123456789") != std::string_view::npos;
    if (isPicture) letter = 0;
    if (isPicture || number.empty()) return;
    if (number.size() > 2) RefuseFormat(format);
    std::from_chars(number.data(), number.data() + number.size(), digits);
  }
  int DigitsOr(int usual) const { return digits < 0 ? usual : digits; }
};

void AppendByNotation(std::string& text, const Decimal& number, const Notation& notation,
                      std::string_view format) {
  switch (notation.letter) {
    case 0: return AppendPicture(text, number, format);
    case 'F': return AppendFixed(text, number, notation.DigitsOr(2), false);
    case 'N': return AppendFixed(text, number, notation.DigitsOr(2), true);
    case 'P':
      AppendFixed(text, number.InPercent(), notation.DigitsOr(2), true);
      text += " %";
      return;
    default: RefuseFormat(format);
  }
}

template <class Real>
bool AppendWord(std::string& text, Real value) {
  if (std::isfinite(value)) return false;
  // NaN is asked for first, since it compares as false with 0 and would pass for "-Infinity".
  text += std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
  return true;
}

template <class Real>
void AppendReal(std::string& text, Real value, std::string_view format) {
  if (AppendWord(text, value)) return;
  const Notation notation(format);
  if (notation.letter == 'G') {
    // The count also sets where the power form starts: 1234 in "G2" has exponent 3, which is not
    // below 2. 17 digits are enough to tell any two doubles apart.
    const int digits = std::clamp(notation.DigitsOr(kUsualDigits<Real>), 1, 17);
    AppendGeneral(text, Decimal(value, digits), digits);
  } else if (notation.letter == 'R') {
    AppendExactNumber(text, value);
  } else {
    AppendByNotation(text, Decimal(value), notation, format);
  }
}

// Most numbers have few decimals, and need no search for their digits: the quotient of two numbers that are
// exact is the double nearest to it, which is what its text reads back as. False when it isn't one of them.
bool AppendWithFewDecimals(std::string& text, double number) {
  constexpr int kMostDecimals = 4;
  int64_t scale = 1;
  for (int decimals = 0; decimals <= kMostDecimals; ++decimals, scale *= 10) {
    const double scaled = std::abs(number) * static_cast<double>(scale);
    // Below 1e15 each whole number is exact in a double. The negated test also turns away NaN and
    // infinity, before a cast that couldn't hold them.
    if (!(scaled < 1e15)) return false;
    const auto digits = static_cast<int64_t>(scaled + 0.5);
    // 0.25 fails with 0/1 and 3/10 and succeeds with 25/100. Fewer decimals are tried first, so no
    // zeros trail.
    if (static_cast<double>(digits) / static_cast<double>(scale) != std::abs(number)) continue;
    std::array<char, 24> written;
    char* end = std::to_chars(written.begin(), written.end(), digits / scale).ptr;
    if (decimals > 0) {
      // The 1 in front keeps the zeros behind the point, and gives its place to the point.
      char* const point = end;
      // For 1.05, 100 + 5 is written as "105" behind the "1", and its first digit then becomes the
      // point.
      end = std::to_chars(end, written.end(), scale + digits % scale).ptr;
      *point = '.';
    }
    if (number < 0) text += '-';
    text.append(written.data(), end - written.data());
    return true;
  }
  return false;
}

}  // namespace

void detail::AppendInteger(std::string& text, uint64_t magnitude, bool isNegative, int bytes,
                           std::string_view format) {
  const Notation notation(format);
  const bool isHexadecimal = notation.letter == 'X';
  const bool isPadded = isHexadecimal || notation.letter == 'D';
  if (!isPadded && notation.letter != 'G' && notation.letter != 'R') {
    return AppendByNotation(text, Decimal(magnitude, isNegative), notation, format);
  }
  // Two's complement, cut to the width of the type: -1 in 1 byte gives FF. `bytes` must be 1 to 8,
  // as a shift by 64 isn't defined.
  if (isNegative && isHexadecimal) magnitude = (0 - magnitude) & (~uint64_t{0} >> (64 - 8 * bytes));
  if (isNegative && !isHexadecimal) text += '-';
  std::array<char, 24> digits;
  char* const end = std::to_chars(digits.begin(), digits.end(), magnitude, isHexadecimal ? 16 : 10).ptr;
  if (!notation.isLower) {
    std::transform(digits.begin(), end, digits.begin(), [](char digit) { return std::toupper(digit); });
  }
  // The sign is already written and doesn't count: -5 in "D3" becomes "-005". Without a count the
  // difference is negative and nothing is added.
  if (isPadded) text.append(std::max(notation.digits - static_cast<int>(end - digits.begin()), 0), '0');
  text.append(digits.begin(), end);
}

void AppendNumber(std::string& text, float number, std::string_view format) {
  AppendReal(text, number, format);
}
void AppendNumber(std::string& text, double number, std::string_view format) {
  AppendReal(text, number, format);
}

void AppendExactNumber(std::string& text, float number) {
  if (AppendWord(text, number)) return;
  const Decimal shortest(number);
  // The limit only chooses between plain and power form here: 12345678 has 8 digits and stays
  // plain, while 1e7 has one digit and becomes "1E+07".
  AppendGeneral(text, shortest, shortest.Count() > 7 ? 9 : 7);
}

void AppendExactNumber(std::string& text, double number) {
  // The quick way returns false for NaN and infinity without having added anything, so AppendWord
  // still gets them.
  if (AppendWithFewDecimals(text, number) || AppendWord(text, number)) return;
  const Decimal shortest(number);
  if (shortest.Count() <= 15) {
    AppendGeneral(text, shortest, 15);
  } else {
    AppendGeneral(text, Decimal(number, 17), 17);  // never 16, as others write it
  }
}

}  // namespace engine

/*
 * Turns numbers into text by a format and reads them back, independent of the program's locale.
 * For writing, Notation splits the format into letter and digits; most paths then bring the number
 * into a Decimal, which is rounded and drawn digit by digit, while plain and hexadecimal integers
 * go straight through to_chars. For reading, ParseNumber trims the text and Parse takes off the
 * sign, reads the magnitude and checks the range. ToNumber turns a refusal into an exception.
 */
#include "engine/base/Number.h"

#include <locale.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdlib>

#include "engine/base/Errors.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

// A number as its decimal digits. Those before the first and behind the last one are zeros.
class Decimal {
 public:
  // 1200 is first held as the digits 1200 with point_ 4; DropZeros then leaves 12 and the same
  // point_, from which At gives the zeros back.
  explicit Decimal(uint64_t magnitude, bool isNegative) : isNegative_(isNegative) {
    count_ = static_cast<int>(std::to_chars(digits_.begin(), digits_.end(), magnitude).ptr - digits_.begin());
    point_ = count_;
    DropZeros();
  }

  // With so many digits, or as few as it takes to read the same number back.
  template <std::floating_point Real>
  explicit Decimal(Real value, int digits = 0) : isNegative_(std::signbit(value)) {
    std::array<char, 32> written;  // 1.2345e+67
    // The sign is already kept in isNegative_, so the written text starts with a digit.
    const Real magnitude = std::abs(value);
    const char* end =
        (digits == 0 ? std::to_chars(written.begin(), written.end(), magnitude, std::chars_format::scientific)
                     : std::to_chars(written.begin(), written.end(), magnitude, std::chars_format::scientific,
                                     digits - 1))
            .ptr;
    const char* at = written.begin();
    // Only finite numbers may come here, since the loop ends at nothing but an 'e'. The callers
    // let AppendWord take NaN and the infinities first.
    for (; *at != 'e'; ++at) {
      if (*at != '.') digits_[count_++] = *at;
    }
    // from_chars reads a minus but no plus, so "e+" is skipped whole and of "e-" only the letter.
    at += at[1] == '+' ? 2 : 1;
    std::from_chars(at, end, point_);
    // The exponent counts from behind the first digit. 1234.5 is written as 1.2345e+03, so its
    // point stands behind 3 + 1 = 4 digits.
    ++point_;
    DropZeros();
  }

  int Count() const { return count_; }
  int Point() const { return point_; }
  // What has been rounded down to nothing loses its sign: -0.004 with F2 gives 0.00.
  bool IsNegative() const { return isNegative_ && count_ > 0; }
  // The digit that counts 10 to the power `place`.
  char At(int place) const {
    // In 123.45 point_ is 3, so place 2 is index 0 and place -1 is index 3, the 4.
    const int index = point_ - 1 - place;
    return index < 0 || index >= count_ ? '0' : digits_[index];
  }

  void MultiplyByHundred() { point_ += 2; }

  // Halves go away from zero.
  void Round(int decimals) {
    // How many of the stored digits survive. It may be negative: 0.0004 with two decimals has
    // point_ -3 and gives -1, which means less than a tenth of the last place, so nothing is
    // rounded up.
    const int kept = point_ + decimals;
    if (kept >= count_) return;
    const bool isUp = kept >= 0 && digits_[kept] >= '5';
    count_ = std::max(kept, 0);
    if (isUp) {
      while (count_ > 0 && digits_[count_ - 1] == '9') --count_;
      // Nines in front of the cut turn into zeros and are simply dropped. If none is left, a
      // single 1 takes over one place higher: 9.995 with two decimals becomes 10.00. A kept of 0
      // ends here too, as when 0.005 becomes 0.01.
      if (count_ == 0) {
        digits_[count_++] = '1';
        ++point_;
      } else {
        ++digits_[count_ - 1];
      }
    }
    DropZeros();
  }

 private:
  void DropZeros() {
    while (count_ > 0 && digits_[count_ - 1] == '0') --count_;
  }

  // Has room for the 20 digits of the greatest uint64_t; a real brings 17 at most.
  std::array<char, 24> digits_;
  int count_ = 0;
  int point_ = 0;  // how many digits stand before the decimal point; may lie outside of them
  bool isNegative_;
};

template <class Real>
constexpr int kUsualDigits = std::same_as<Real, float> ? 7 : 15;

// Writes nothing when `from` lies below `to`; AppendGeneral relies on that for whole numbers,
// which have no places behind the point.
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
  // For 123000 the exponent is 5 and the last digit that isn't zero stands at place 3. For 0.0001
  // both are -4, just inside the range that is written without an exponent.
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

void AppendFixed(std::string& text, Decimal number, int decimals, bool hasThousands) {
  // Rounding comes before the sign and the first place are looked at, as it can take away the one
  // and move the other.
  number.Round(decimals);
  if (number.IsNegative()) text += '-';
  for (int place = std::max(number.Point() - 1, 0); place >= 0; --place) {
    text += number.At(place);
    // For 1234567 the commas follow places 6 and 3: 1,234,567.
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

  explicit Picture(std::string_view picture) {
    bool isBehindPoint = false;
    for (const char letter : picture) {
      if (letter == '.') isBehindPoint = true;
      if (letter == ',' && integers > 0) hasThousands = true;
      if (letter == '%') isPercent = true;
      if (letter != '0' && letter != '#') continue;
      if (isBehindPoint) {
        ++decimals;
        // Ends up as the position of the last "0" behind the point: "0.0#" has two decimals, of
        // which one is always drawn.
        if (letter == '0') leastDecimals = decimals;
      } else {
        ++integers;
        // From the first "0" on every place counts, a later "#" as well. "#,##0" has four
        // integers, of which one is always drawn.
        if (letter == '0' || leastIntegers > 0) ++leastIntegers;
      }
    }
  }
};

void AppendPicture(std::string& text, Decimal number, std::string_view picture) {
  const Picture asked(picture);
  if (asked.isPercent) number.MultiplyByHundred();
  number.Round(asked.decimals);
  if (number.IsNegative()) text += '-';

  // The highest place to draw. Without any digits only the zeros of the picture count, so 0 drawn
  // with "#" gives an empty text.
  int place = std::max(number.Count() > 0 ? number.Point() : 0, asked.leastIntegers) - 1;
  const int last = -std::max(number.Count() - number.Point(), asked.leastDecimals);
  int position = asked.integers;  // of the digit that is drawn next, counted from the point
  bool isBehindPoint = false;
  for (const char letter : picture) {
    if (letter == '.' && !isBehindPoint) {
      isBehindPoint = true;
      if (last < 0) text += '.';
    } else if (letter == '0' || letter == '#') {
      --position;
      if (isBehindPoint && position >= last) text += number.At(position);
      // The first digit brings along those that the picture has no place for.
      for (; !isBehindPoint && place >= position; --place) {
        // 1234567.89 with "#,##0.0#" has its first place at 6, but the first "#" stands for place
        // 3. That "#" therefore draws 1,234, with both commas, and the three after it draw a digit
        // each.
        text += number.At(place);
        if (asked.hasThousands && place > 0 && place % 3 == 0) text += ',';
      }
    } else if (letter != ',') {
      text += letter;
    }
  }
}

// A letter with up to two digits, such as "F2".
struct Notation {
  char letter = 0;  // 0: it is a picture
  int digits = -1;

  explicit Notation(std::string_view format) {
    if (format.empty()) {
      letter = 'G';
    } else if (std::isalpha(static_cast<unsigned char>(format[0])) && format.size() <= 3) {
      const char* end = format.data() + format.size();
      if (format.size() > 1 && std::from_chars(format.data() + 1, end, digits).ptr != end) return;
      letter = format[0];
    }
  }
  // Only -1 means that none were given, so F0 really has no decimals.
  int DigitsOr(int usual) const { return digits < 0 ? usual : digits; }
};

char ToUpper(char digit) {
  return digit >= 'a' ? static_cast<char>(digit - 'a' + 'A') : digit;
}

[[noreturn]] void RefuseFormat(std::string_view format) {
  throw FormatError("\"" + std::string(format) + "\" is no format of this number");
}

void AppendByFormat(std::string& text, const Decimal& number, const Notation& format,
                    std::string_view written) {
  switch (format.letter) {
    case 0:
      return AppendPicture(text, number, written);
    case 'F':
    case 'f':
      return AppendFixed(text, number, format.DigitsOr(2), false);
    case 'N':
    case 'n':
      return AppendFixed(text, number, format.DigitsOr(2), true);
    case 'P':
    case 'p': {
      // The caller's number is const and stays as it is; multiplying only moves the point of this
      // copy, so no digit is lost.
      Decimal percent = number;
      percent.MultiplyByHundred();
      AppendFixed(text, percent, format.DigitsOr(2), true);
      text += " %";
      return;
    }
    default:
      RefuseFormat(written);
  }
}

template <class Real>
bool AppendWord(std::string& text, Real value) {
  if (std::isfinite(value)) return false;
  text += std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
  return true;
}

template <class Real>
void AppendReal(std::string& text, Real value, std::string_view written) {
  // NaN and the infinities are written as words whatever the format is, even one that would be
  // refused for other numbers.
  if (AppendWord(text, value)) return;
  const Notation format(written);
  if (format.letter == 'G' || format.letter == 'g') {
    const int digits = format.DigitsOr(kUsualDigits<Real>);
    // Decimal would take 0 digits as "the fewest that suffice", hence the lower bound; the upper
    // one keeps the digits within its arrays.
    AppendGeneral(text, Decimal(value, std::clamp(digits, 1, 17)), digits);
  } else if (format.letter == 'R' || format.letter == 'r') {
    AppendExactNumber(text, value);
  } else {
    AppendByFormat(text, Decimal(value), format, written);
  }
}

std::nullopt_t Refuse(NumberFault why, NumberFault* fault) {
  if (fault) *fault = why;
  return std::nullopt;
}

// Takes the sign off.
bool TakeMinus(std::string_view& text) {
  const bool isNegative = text.starts_with('-');
  if (isNegative || text.starts_with('+')) text.remove_prefix(1);
  return isNegative;
}

template <std::integral T>
std::optional<T> Parse(std::string_view text, NumberFault* fault) {
  const bool isNegative = TakeMinus(text);
  uint64_t magnitude = 0;
  const char* end = text.data() + text.size();
  const auto [behind, error] = std::from_chars(text.data(), end, magnitude);
  // The format is judged before the range: from_chars passes over all digits even if they
  // overflow, so a long number with a letter behind it is still a Format fault. An empty text
  // needs its own check, as there `behind` equals `end`.
  if (text.empty() || behind != end) return Refuse(NumberFault::Format, fault);
  constexpr auto greatest = static_cast<uint64_t>(std::numeric_limits<T>::max());
  // For int8_t this is 127, or 128 behind a minus. Unsigned types allow 0 behind a minus, so "-0"
  // is read and "-1" overflows.
  const uint64_t most = !isNegative ? greatest : std::is_signed_v<T> ? greatest + 1 : 0;
  if (error != std::errc{} || magnitude > most) return Refuse(NumberFault::Overflow, fault);
  return static_cast<T>(isNegative ? 0 - magnitude : magnitude);
}

// For numbers too great or too small to be told apart by the fast way.
double ParseExtreme(const std::string& digits) {
  // strtod would follow the locale of the program, where the decimal point may be a comma. The
  // plain one is made once and kept.
  static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
  return strtod_l(digits.c_str(), nullptr, plain);
}

template <std::floating_point T>
std::optional<T> Parse(std::string_view text, NumberFault* fault) {
  const bool isNegative = TakeMinus(text);
  if (text == "Infinity") return isNegative ? -INFINITY : INFINITY;
  if (text == "NaN") return std::numeric_limits<T>::quiet_NaN();
  // from_chars would also take "inf", "nan" and a second minus, so the first character is checked
  // here.
  if (text.empty() || (text[0] != '.' && !std::isdigit(static_cast<unsigned char>(text[0])))) {
    return Refuse(NumberFault::Format, fault);
  }
  // Lives outside the block because `text` goes on pointing into it.
  std::string joined;
  if (text.find(',') != std::string_view::npos) {
    // Only commas in front of the point or exponent are dropped. In "1.5,0" the comma stays, stops
    // from_chars early and makes it a Format fault.
    const size_t point = std::min(text.find_first_of(".eE"), text.size());
    joined = Replace(text.substr(0, point), ",", "").append(text.substr(point));
    text = joined;
  }
  T number = 0;
  const char* end = text.data() + text.size();
  const auto [behind, error] = std::from_chars(text.data(), end, number);
  if (behind != end || error == std::errc::invalid_argument) return Refuse(NumberFault::Format, fault);
  // from_chars reports the same error for too great and too small. Read again as a double, 1e-999
  // becomes 0 and is accepted, while 1e39 exceeds the greatest float and is refused.
  if (error != std::errc{}) {
    const double extreme = ParseExtreme(std::string(text));
    if (extreme > std::numeric_limits<T>::max()) return Refuse(NumberFault::Overflow, fault);
    number = static_cast<T>(extreme);
  }
  return isNegative ? -number : number;
}

}  // namespace

// Takes the magnitude apart from the sign, so that even INT64_MIN, whose magnitude no int64_t
// holds, can be written.
void detail::AppendInteger(std::string& text, uint64_t magnitude, bool isNegative, int bytes,
                           std::string_view written) {
  const Notation format(written);
  std::array<char, 24> digits;
  char* end = digits.begin();
  switch (format.letter) {
    case 'G':
    case 'g':
    case 'R':
    case 'r':
    case 'D':
    case 'd':
      end = std::to_chars(digits.begin(), digits.end(), magnitude).ptr;
      if (isNegative) text += '-';
      break;
    case 'X':
    case 'x': {
      // Negative numbers show their two's complement, cut to the width of their type: -1 gives FF
      // as an int8_t and FFFFFFFF as an int32_t.
      const uint64_t bits = (isNegative ? 0 - magnitude : magnitude) & (~uint64_t{0} >> (64 - 8 * bytes));
      end = std::to_chars(digits.begin(), digits.end(), bits, 16).ptr;
      if (format.letter == 'X') std::transform(digits.begin(), end, digits.begin(), ToUpper);
      break;
    }
    default:
      return AppendByFormat(text, Decimal(magnitude, isNegative), format, written);
  }
  const auto count = static_cast<int>(end - digits.begin());
  // The minus is already written and doesn't count as a digit: -7 with d4 gives -0007.
  text.append(std::max(format.digits - count, 0), '0');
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
  // The second number only sets where the exponent form begins; the digits stay the shortest.
  // 12345678 needs eight of them and is therefore written out, where format G gives 1.234568E+07.
  AppendGeneral(text, shortest, shortest.Count() > 7 ? 9 : 7);
}

void AppendExactNumber(std::string& text, double number) {
  if (AppendWord(text, number)) return;
  const Decimal shortest(number);
  // 1e15 has a single digit and becomes 1E+15, but 1234567890123456 has 16, falls under the wider
  // limit of 17 and is written out.
  if (shortest.Count() <= 15) {
    AppendGeneral(text, shortest, 15);
  } else {
    AppendGeneral(text, Decimal(number, 17), 17);  // never 16, as others write it
  }
}

template <class T>
std::optional<T> ParseNumber(std::string_view text, NumberFault* fault) {
  return Parse<T>(Trim(text), fault);
}

template <class T>
T ToNumber(std::string_view text) {
  NumberFault fault{};
  if (const auto number = ParseNumber<T>(text, &fault)) return *number;
  const std::string quoted = "\"" + std::string(text) + "\"";
  if (fault == NumberFault::Overflow) throw OverflowError(quoted + " is out of range");
  throw FormatError(quoted + (std::integral<T> ? " is no whole number" : " is no number"));
}

// The templates are defined in this source file, so other files can link only against the types
// listed here; a further type needs its own line.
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

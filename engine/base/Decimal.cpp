/*
 * Turns a number into its significant decimal digits and the place of the point, so that rounding
 * works on decimal digits. The constructors let std::to_chars write the digits, and zeros at the
 * end are dropped after each step that may leave some.
 */
#include "engine/base/Decimal.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

Decimal::Decimal(uint64_t magnitude, bool isNegative) : isNegative_(isNegative) {
  count_ = static_cast<int>(std::to_chars(digits_.begin(), digits_.end(), magnitude).ptr - digits_.begin());
  point_ = count_;
  DropZeros();
}

Decimal::Decimal(float value, int digits) : isNegative_(value < 0) {
  Take(std::abs(value), digits);
}

Decimal::Decimal(double value, int digits) : isNegative_(value < 0) {
  Take(std::abs(value), digits);
}

template <class Real>
void Decimal::Take(Real magnitude, int digits) {
  constexpr auto form = std::chars_format::scientific;
  std::array<char, 32> written;  // 1.2345e+67
  char* const start = written.begin();
  const char* const end = digits == 0 ? std::to_chars(start, written.end(), magnitude, form).ptr
                                      : std::to_chars(start, written.end(), magnitude, form, digits - 1).ptr;
  const char* at = start;
  for (; *at != 'e'; ++at) {
    if (*at != '.') digits_[count_++] = *at;
  }
  // from_chars accepts a minus but no plus. For 1.5e+02 it reads 2, and the digit before the point
  // makes that 3: 150.
  at += at[1] == '+' ? 2 : 1;
  std::from_chars(at, end, point_);
  ++point_;
  DropZeros();
}

Decimal Decimal::InPercent() const {
  Decimal percent = *this;
  if (count_ > 0) percent.point_ += 2;
  return percent;
}

void Decimal::Round(int decimals) {
  // 9.96 to one decimal keeps two digits; the 6 rounds up, both nines fall away, and a 1 with the
  // point moved on gives 10.
  const int kept = point_ + decimals;
  if (kept >= count_) return;
  const bool isUp = kept >= 0 && digits_[kept] >= '5';
  count_ = std::max(kept, 0);
  if (isUp) {
    while (count_ > 0 && digits_[count_ - 1] == '9') --count_;
    if (count_ > 0) {
      ++digits_[count_ - 1];
    } else {
      digits_[count_++] = '1';
      ++point_;
    }
  }
  DropZeros();
}

void Decimal::DropZeros() {
  while (count_ > 0 && digits_[count_ - 1] == '0') --count_;
  if (count_ == 0) point_ = 0;
}

}  // namespace engine

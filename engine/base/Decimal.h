#pragma once

#include <array>
#include <cstdint>

namespace engine {

// A number as its decimal digits, for whoever writes it. Those before the first and behind the last one are
// zeros.
class Decimal {
 public:
  Decimal(uint64_t magnitude, bool isNegative);
  // With so many digits, or as few as it takes to read the same number back.
  explicit Decimal(float value, int digits = 0);
  explicit Decimal(double value, int digits = 0);

  int Count() const { return count_; }
  // How many digits stand before the decimal point; it may lie outside of them.
  int Point() const { return point_; }
  // Never for zero.
  bool IsNegative() const { return isNegative_ && count_ > 0; }
  // The digit that counts 10 to the power `place`.
  char At(int place) const {
    const int index = point_ - 1 - place;
    return index < 0 || index >= count_ ? '0' : digits_[index];
  }

  Decimal InPercent() const;
  // To so many decimals; halves go away from zero.
  void Round(int decimals);

 private:
  template <class Real>
  void Take(Real magnitude, int digits);
  void DropZeros();

  std::array<char, 24> digits_;
  int count_ = 0;
  int point_ = 0;
  bool isNegative_;
};

}  // namespace engine

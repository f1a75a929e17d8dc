#pragma once

#include <cstdint>

namespace core {

class Integers {
 public:
  // Goes on around the ends of a list: -1 is its last place, `size` its first.
  static constexpr int WrapIndex(int index, int size) {
    return size == 0 ? index : static_cast<int>((int64_t{index} % size + size) % size);
  }

  // How wide the greatest index of a list of that size is written.
  static constexpr int CalcDigits(int size) {
    int digits = 1;
    for (int last = size - 1; last >= 10; last /= 10) ++digits;
    return digits;
  }
};

}  // namespace core

#pragma once

#include <algorithm>
#include <cmath>

namespace game {

// The nearest whole number, halves to the even one. Amounts that are multiplied or added up stop at what an int
// holds: nobody ends up in debt because he is given too much.
inline int ToAmount(double value) {
  return static_cast<int>(std::clamp(std::nearbyint(value), -2e9, 2e9));
}

}  // namespace game

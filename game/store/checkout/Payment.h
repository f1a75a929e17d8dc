#pragma once

#include <vector>

namespace game {

struct CustomerNeed;

// What a customer pays for what he has got.
struct Payment {
  int money = 0;
  int itemNum = 0;

  // While a boost makes customers generous they pay more than the goods cost.
  static Payment For(const std::vector<CustomerNeed>& needs);
};

}  // namespace game

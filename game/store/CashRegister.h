#pragma once

#include "game/store/UnlockObject.h"

namespace game {

// Where customers pay.
class CashRegister : public UnlockObject {
 public:
  int customerNum = 0;
  bool IsCashierSet = false;

  int OnTableMoney() const { return 0; }
};

}  // namespace game

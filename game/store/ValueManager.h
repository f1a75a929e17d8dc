#pragma once

#include "game/shell/ManagerBase.h"

namespace game {

// What the player has, and what things cost.
class ValueManager : public ManagerBase<ValueManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<ValueManager>(); }

  // The money that a store begins with. CheckIfShowPopupEvent follows, at once when there is none.
  void CheckIfGetStartUpMoney();
};

}  // namespace game

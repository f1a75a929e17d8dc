#pragma once

#include "game/shell/ManagerBase.h"

namespace game {

// Sends customers into the store.
class CustomerManager : public ManagerBase<CustomerManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<CustomerManager>(); }

  void Init() override;
};

}  // namespace game

#pragma once

#include "game/shell/ManagerBase.h"

namespace game {

// Knows every station of the store.
class ProcessorsManager : public ManagerBase<ProcessorsManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<ProcessorsManager>(); }

  void Init() override;
};

}  // namespace game

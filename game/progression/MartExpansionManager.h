#pragma once

#include "game/shell/ManagerBase.h"

namespace game {

// Lets the store grow. It is the last of the store's managers, and has all of them start.
class MartExpansionManager : public ManagerBase<MartExpansionManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<MartExpansionManager>(); }

  void Init() override;
  void OnStart() override;
};

}  // namespace game

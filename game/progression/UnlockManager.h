#pragma once

#include <string>

#include "game/shell/ManagerBase.h"
#include "game/terms/MapName.h"

namespace game {

// Which nodes of a store's graph the player has, and which come next.
class UnlockManager : public ManagerBase<UnlockManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<UnlockManager>(); }

  void Init() override;

  static bool IsNodeUnlocked(const std::string& key);
  // The next store that can be opened; `None` when there is none.
  static MapName GetUnlockableMap();
};

}  // namespace game

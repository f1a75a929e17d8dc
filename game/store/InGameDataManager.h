#pragma once

#include "game/shell/AddressableLoadManager.h"
#include "game/shell/ManagerBase.h"

namespace game {

// The pictures that the parts of the game share. Whoever gets one gives it back.
class InGameDataManager : public ManagerBase<InGameDataManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<InGameDataManager>(); }

  // A good's icon; none, and at once, where it has none.
  void GetResourceImage(int id, engine::Answer<const engine::Loaded<engine::Icon>&> getSpriteCallback);
  void ReleaseResourceImage(int id);
};

}  // namespace game

#pragma once

#include "framework/Singleton.h"
#include "game/terms/MapName.h"

namespace game {

// Stores that are complete can be built anew, a level higher.
class RemodelSystemManager : public framework::Singleton<RemodelSystemManager> {
 public:
  // Looks anew whether the player may remodel.
  void UpdateStatus();
  bool IsEnableRemodelSystem() const { return false; }
  bool IsEnableAndUnlockRemodel() const;
  int GetStoreLevel(MapName map) const;
};

}  // namespace game

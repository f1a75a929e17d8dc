#pragma once

#include "framework/Singleton.h"

namespace game {

// Hires workers in the stores that have an office for it.
class HRSystemManager : public framework::Singleton<HRSystemManager> {
 public:
  // Finds out whether the current store has one.
  void CheckIfCurrentStoreEnableHR() {}
  bool IsCurrStoreEnableHRSystem() const { return false; }
  // Their workers are gone from the scene.
  void ClearAllMapWorkerReferences();
};

}  // namespace game

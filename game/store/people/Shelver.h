/*
 * Sends a routine worker to shelves in need; goods he is left with go to a trash bin.
 */
#pragma once

#include "game/store/people/RoutineWorker.h"

namespace game {

// Stocks the shelves.
class Shelver : public RoutineWorker {
 protected:
  const std::vector<int>* GetCatalogueTypes() const override;
  Target ChooseTarget() const override { return FindTargetShelf(); }
  ActionState GetNextStateWithLeftovers() const override { return ActionState::FindTrashBin; }
};

}  // namespace game

#pragma once

#include "game/store/people/RoutineWorker.h"

namespace game {

// Brings machines and animals what they need, and stocks shelves when none of them needs anything: farmers,
// bakers and their like.
class ProcessorHandler : public RoutineWorker {
 protected:
  const std::vector<int>* GetCatalogueTypes() const override;
  Target ChooseTarget() const override;
  Target FindTargetFoodProcessorWithTargetType() const;
};

// Sees to machines only.
class ProcessorOnlyHandler : public ProcessorHandler {
 protected:
  Target ChooseTarget() const override { return FindTargetFoodProcessorWithTargetType(); }
};

}  // namespace game

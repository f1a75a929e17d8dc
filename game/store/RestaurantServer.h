#pragma once

#include "game/store/ProcessorHandler.h"

namespace game {

// Keeps the machines and then the counters of a restaurant stocked.
class RestaurantServer : public ProcessorHandler {
 protected:
  Target ChooseTarget() const override;
  virtual Target FindTargetFoodCounterWithTargetType() const;
  // Several of them may stock the same counter.
  void SetIsWorkerHandling(bool /*isHandling*/) override {}
};

}  // namespace game

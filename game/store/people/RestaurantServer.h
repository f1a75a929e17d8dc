#pragma once

#include "game/store/people/ProcessorHandler.h"

namespace game {

class FoodCounter;

// Keeps the machines and then the counters of a restaurant stocked.
class RestaurantServer : public ProcessorHandler {
 protected:
  Target ChooseTarget() const override;
  // The one that has least of something; of equals the one with more customers.
  Target FindTargetFoodCounterWithTargetType() const;
  virtual bool IsServing(const FoodCounter& /*counter*/) const { return true; }
};

}  // namespace game

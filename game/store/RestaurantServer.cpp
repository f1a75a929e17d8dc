/*
 * Chooses what to stock next in two steps: a machine if the search finds one, otherwise the result
 * of the counter search, which is an empty target here.
 */
#include "game/store/RestaurantServer.h"

#include "game/store/FoodCounter.h"
#include "game/store/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<RestaurantServer> registered;

}  // namespace

RestaurantServer::Target RestaurantServer::ChooseTarget() const {
  const Target machine = FindTargetFoodProcessorWithTargetType();
  return machine.processor ? machine : FindTargetFoodCounterWithTargetType();
}

RestaurantServer::Target RestaurantServer::FindTargetFoodCounterWithTargetType() const {
  return {};
}

}  // namespace game

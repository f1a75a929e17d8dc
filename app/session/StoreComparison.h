#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "game/terms/MapName.h"

namespace app {

// What makes one store feel like another: the order in which things come, and where they stand.
struct StorePlan {
  game::MapName store;
  std::vector<std::string> steps;  // the kinds of thing in the order of purchase, always the cheapest next
  std::vector<glm::vec3> pads;

  static StorePlan Read(game::MapName store);
};

// Purchases from the first on that are of the same kind in both.
int SharedSteps(const StorePlan& one, const StorePlan& other);
// Of the store that shares more of its pads' places, the share.
double SharedPlaces(const StorePlan& one, const StorePlan& other);

// Prints each pair of the town's stores. Tells whether no two are too much alike.
bool CompareStores();

}  // namespace app

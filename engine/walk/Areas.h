#pragma once

#include <vector>

#include "engine/base/PerRun.h"
#include "engine/walk/GroundGrid.h"

namespace engine {

class Area;
class Body;

// Finds out who is in which area. What happens in a step is told area by area, in the order in which they
// were switched on: first who left, then who entered.
class Areas {
 public:
  static void Join(Area& area);
  static void Leave(Area& area);
  static void Join(Body& body);
  static void Leave(Body& body);
  // Its last chance to be seen leaving.
  static void Bury(Body& body);

 private:
  struct State;

  static void Step();
  static void Enter(Area& area, Body& body);
  static void Exit(Area& area, Body& body);

  static PerRun<State> state;
};

}  // namespace engine

#pragma once

#include "engine/base/PerRun.h"

namespace engine {

class Agent;
class Mover;
class SceneObject;

// All agents that are enabled, moved on together once a frame, and the movers that they walk around.
class Crowd {
 public:
  static void Join(Agent& agent);
  static void Leave(Agent& agent);
  static void Join(Mover& mover);
  static void Leave(Mover& mover);
  // An agent walks the object.
  static bool Walks(const SceneObject& object);

 private:
  struct State;

  static void Step();
  static void Walk(float seconds);

  static PerRun<State> state;
};

}  // namespace engine

#pragma once

#include "engine/base/PerRun.h"

namespace engine {

class Agent;

// All agents that are enabled, moved on together once a frame.
class Crowd {
 public:
  static void Join(Agent& agent);
  static void Leave(Agent& agent);

 private:
  struct State;

  static void Step();
  static void Walk(float seconds);

  static PerRun<State> state;
};

}  // namespace engine

#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/PerRun.h"

namespace game {

class CustomerUIView;

// Moves the bubbles over customers apart, so that each can be read and stays over whom it belongs to.
class BubbleSpacing {
 public:
  static void Join(CustomerUIView& view);
  static void Leave(CustomerUIView& view);

  struct Bubble {
    glm::vec2 place;  // of its middle
    glm::vec2 size;
  };
  // Where each of them goes.
  static void Spread(std::vector<Bubble>& bubbles);

 private:
  struct State;

  static void StepIfSeen();
  static void Step();

  static engine::PerRun<State> state;
};

}  // namespace game

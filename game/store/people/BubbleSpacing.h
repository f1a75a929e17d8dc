#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/ui/drawing/FlatTransform.h"

namespace game {

class CustomerUIView;

// Moves the bubbles over customers apart, so that each can be read and stays over whom it belongs to. They
// also make way for the player who has stopped among them: over his face or his arrow they would be pale.
class BubbleSpacing {
 public:
  static void Join(CustomerUIView& view);
  static void Leave(CustomerUIView& view);

  struct Bubble {
    glm::vec2 place;  // of its middle
    glm::vec2 size;
  };
  // Where each of them goes, off what is taken by something else.
  static void Spread(std::vector<Bubble>& bubbles, const std::vector<engine::Region>& taken = {});

 private:
  struct State;

  static void StepIfSeen();
  static std::vector<engine::Region> FindPlayer(float scale);
  static void StepOff(Bubble& bubble, const std::vector<engine::Region>& taken);
  static void Step();

  static engine::PerRun<State> state;
};

}  // namespace game

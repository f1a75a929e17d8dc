#pragma once

#include <glm/glm.hpp>
#include <map>

#include "engine/base/Object.h"

namespace app {

// The longest that any worker has stood with something in his hands and not got rid of it.
class IdleHands {
 public:
  double Longest() const { return longest_; }
  // After each frame.
  void Look(double seconds);

 private:
  struct State {
    glm::vec3 position{0};
    int carried = 0;
    bool operator==(const State&) const = default;
  };
  std::map<engine::Object::Id, std::pair<State, double>> states_;
  double longest_ = 0;
};

}  // namespace app

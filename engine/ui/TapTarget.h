#pragma once

#include <glm/vec2.hpp>
#include <string>

namespace engine {

// A widget that a script wants to press, looked for as a player would: it must be seen, within reach, and
// answer.
struct TapTarget {
  glm::vec2 position{0};
  std::string refusal;  // a sentence, when it can't be pressed

  // By an object's name or the end of its path.
  static TapTarget Find(const std::string& name);
};

}  // namespace engine

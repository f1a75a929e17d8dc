#pragma once

#include <string>

namespace core {

// Loads scenes beside those that are there, one at a time. While one is on its way, others are refused.
class SceneLord {
 public:
  // And makes it the active one.
  static void AddActiveScene(const std::string& name);
  // In the place of the active one.
  static void LoadScene(const std::string& name);
};

}  // namespace core

#pragma once

#include <string>

namespace core {

// Loads scenes beside those that are there.
class SceneLord {
 public:
  // Ends the program, once the frame is over.
  static void AppQuit();

  static void AddScene(const std::string& name);
  // Not within an editor, which this never is.
  static void AddSceneBuildOnly(const std::string& name) { AddScene(name); }

  // These make it the active one, one at a time: while one is on its way, others are refused.
  static void AddActiveScene(const std::string& name);
  // In the place of the active one.
  static void LoadScene(const std::string& name);
};

}  // namespace core

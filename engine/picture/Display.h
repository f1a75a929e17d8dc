#pragma once

#include <glm/vec2.hpp>
#include <string>

namespace engine {

// The screen and what draws on it, as the machine tells of them; without a window, those of a usual phone.
// Tests may change any of it for their run.
struct Display {
  glm::ivec2 size{1080, 1920};  // in pixels
  float density = 420;          // pixels an inch
  int refreshRate = 60;
  // How many frames a second are wanted; 0 for as many as the screen shows.
  int targetFrameRate = 0;

  std::string processor = "n/a";
  std::string vendor = "n/a";
  std::string version = "OpenGL ES 3.0";  // as the driver says it: "OpenGL ES 3.2 Mesa 22.3.6"

  static Display& Current();
};

}  // namespace engine

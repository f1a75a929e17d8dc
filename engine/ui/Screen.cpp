/*
 * Gives the size of the open window, or else a stored one that starts at 1080 by 1920.
 */
#include "engine/ui/Screen.h"

#include "engine/base/PerRun.h"
#include "engine/picture/Window.h"

namespace engine {
namespace {

PerRun<glm::ivec2> size([] { return glm::ivec2(1080, 1920); });

}  // namespace

glm::vec2 Screen::Size() {
  return Window::IsOpen() ? Window::Size() : *size;
}

void Screen::SetSize(const glm::ivec2& wanted) {
  *size = wanted;
  if (Window::IsOpen()) Window::SetSize(wanted);
}

}  // namespace engine

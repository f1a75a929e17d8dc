#include "engine/ui/Screen.h"

#include "engine/base/PerRun.h"
#include "engine/picture/Window.h"

namespace engine {
namespace {

struct State {
  glm::ivec2 size{1080, 1920};
  Region unsafe;
};
PerRun<State> state;

}  // namespace

glm::vec2 Screen::Size() {
  return Window::IsOpen() ? Window::Size() : state->size;
}

void Screen::SetSize(const glm::ivec2& size) {
  state->size = size;
  if (Window::IsOpen()) Window::SetSize(size);
}

Region Screen::SafeArea() {
  return {state->unsafe.min, Size() - state->unsafe.max};
}

void Screen::SetUnsafeMargins(const Region& margins) {
  state->unsafe = margins;
}

}  // namespace engine

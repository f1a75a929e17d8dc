/*
 * Asks the graphics driver and SDL about the screen, and keeps the default of Display wherever
 * there is no answer.
 */
#include "engine/picture/Display.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include "engine/base/PerRun.h"
#include "engine/picture/Window.h"

namespace engine {
namespace {

std::string AskDriver(GLenum what, std::string otherwise) {
  const auto* text = reinterpret_cast<const char*>(glGetString(what));
  return text ? text : std::move(otherwise);
}

Display Look() {
  Display display;
  if (!Window::IsOpen()) return display;
  display.processor = AskDriver(GL_RENDERER, display.processor);
  display.vendor = AskDriver(GL_VENDOR, display.vendor);
  display.version = AskDriver(GL_VERSION, display.version);
  SDL_DisplayMode mode;
  // A hidden window still tells of its driver, but size, refresh rate and density keep their
  // defaults.
  if (Window::IsHidden() || SDL_GetCurrentDisplayMode(0, &mode) != 0) return display;
  display.size = {mode.w, mode.h};
  if (mode.refresh_rate > 0) display.refreshRate = mode.refresh_rate;
  float density = 0;
  // With a real screen of unknown density 96 is taken, not the phone's 420.
  display.density = SDL_GetDisplayDPI(0, &density, nullptr, nullptr) == 0 && density > 0 ? density : 96;
  return display;
}

PerRun<Display> current(&Look);

}  // namespace

Display& Display::Current() {
  return *current;
}

}  // namespace engine

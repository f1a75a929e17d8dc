#include "engine/picture/Window.h"

#include <SDL.h>
#include <SDL_image.h>
#include <dlfcn.h>
#include <epoxy/gl.h>
#include <link.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/Device.h"
#include "engine/scene/Frame.h"

namespace engine {
namespace {

// The picture is drawn into a texture of our own, which the screen shows and a file can keep. Whatever has a
// depth comes from a target that has one.
struct State {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  glm::ivec2 size{0};
  bool isHidden = false;
  bool isWanted = false;
  GLuint target = 0;
  GLuint color = 0;
};
State state;
int openings = 0;

[[noreturn]] void Fail(const std::string& what) {
  const std::string reason = SDL_GetError();
  throw std::runtime_error(what + (reason.empty() ? "" : ": " + reason));
}

// What a driver forgot can only be told from our own faults while the driver is there: the search for leaks
// names the module, and cmake/LeakSuppressions.cpp lists it.
void KeepModulesLoaded() {
#ifdef __SANITIZE_ADDRESS__
  std::vector<std::string> names;
  dl_iterate_phdr(
      [](dl_phdr_info* module, size_t, void* list) {
        static_cast<std::vector<std::string>*>(list)->emplace_back(module->dlpi_name);
        return 0;
      },
      &names);
  for (const std::string& name : names) {
    if (!name.empty()) dlopen(name.c_str(), RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
  }
#endif
}

void DropTarget() {
  glDeleteFramebuffers(1, &state.target);
  glDeleteTextures(1, &state.color);
}

void MakeTarget(glm::ivec2 size) {
  state.size = size;
  glGenTextures(1, &state.color);
  glBindTexture(GL_TEXTURE_2D, state.color);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.x, size.y);
  glGenFramebuffers(1, &state.target);
  glBindFramebuffer(GL_FRAMEBUFFER, state.target);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, state.color, 0);
}

// What was drawn last, four bytes a pixel.
std::vector<uint32_t> ReadPixels() {
  const auto [width, height] = std::pair(state.size.x, state.size.y);
  std::vector<uint32_t> upsideDown(static_cast<size_t>(width) * height);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, state.target);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
  for (uint32_t& pixel : upsideDown) pixel |= 0xFF000000;  // what lies behind a picture is not its business
  std::vector<uint32_t> pixels(upsideDown.size());
  for (int y = 0; y < height; ++y) {
    std::copy_n(&upsideDown[static_cast<size_t>(height - 1 - y) * width], width,
                &pixels[static_cast<size_t>(y) * width]);
  }
  return pixels;
}

using SurfacePtr = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
SurfacePtr MakeSurface(std::vector<uint32_t>& pixels) {
  const auto [width, height] = std::pair(state.size.x, state.size.y);
  return {
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface};
}

}  // namespace

// A name may outlive its display, so it is tried. The connection is kept for the window: a server may begin
// anew when its last one is closed, and then no window comes.
bool Window::HasDisplay() {
  const auto isSet = [](const char* name) { return std::getenv(name) && *std::getenv(name); };
  if (!isSet("DISPLAY") && !isSet("WAYLAND_DISPLAY")) return false;
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");
  return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
}

void Window::Open(const Options& options) {
  if (IsOpen()) return;
  if (options.isHidden) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no way to draw here");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  const Uint32 flags =
      SDL_WINDOW_OPENGL |
      (options.isHidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  state.isHidden = options.isHidden;
  state.window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                  options.size.x, options.size.y, flags);
  if (!state.window) Fail("No window could be opened");
  state.context = SDL_GL_CreateContext(state.window);
  if (!state.context) Fail("OpenGL ES 3 is missing");
  ++openings;
  KeepModulesLoaded();
  SDL_GL_SetSwapInterval(1);
  MakeTarget(options.size);
  Begin();
}

void Window::Close() {
  if (!IsOpen()) return;
  DropTarget();
  SDL_GL_DeleteContext(state.context);
  SDL_DestroyWindow(state.window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  state = {};
}

bool Window::IsOpen() {
  return state.window != nullptr;
}

bool Window::IsHidden() {
  return state.isHidden;
}

int Window::Life() {
  return IsOpen() ? openings : 0;
}

glm::ivec2 Window::Size() {
  return state.size;
}

void Window::SetSize(glm::ivec2 size) {
  if (size == state.size) return;
  if (!state.isHidden) SDL_SetWindowSize(state.window, size.x, size.y);
  DropTarget();
  MakeTarget(size);
}

float Window::Density() {
  int points = 0;
  SDL_GetWindowSize(state.window, &points, nullptr);
  return state.isHidden || points == 0 ? 1 : static_cast<float>(state.size.x) / static_cast<float>(points);
}

bool Window::IsSeen() {
  return IsOpen() && (!state.isHidden || state.isWanted);
}

void Window::Begin() {
  if (!state.isHidden) {
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(state.window, &size.x, &size.y);
    if (size != state.size && size.x > 0 && size.y > 0) {
      DropTarget();
      MakeTarget(size);
    }
  }
  Bind();
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
}

void Window::Bind() {
  glBindFramebuffer(GL_FRAMEBUFFER, state.target);
  glViewport(0, 0, state.size.x, state.size.y);
}

void Window::Present() {
  if (state.isHidden) return;
  const bool staysAwake = Device::Current().staysAwake;
  if (SDL_IsScreenSaverEnabled() == staysAwake) {
    staysAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
  }
  glBindFramebuffer(GL_READ_FRAMEBUFFER, state.target);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glBlitFramebuffer(0, 0, state.size.x, state.size.y, 0, 0, state.size.x, state.size.y, GL_COLOR_BUFFER_BIT,
                    GL_NEAREST);
  SDL_GL_SwapWindow(state.window);
}

void Window::Draw() {
  state.isWanted = true;
  Begin();
  Frame::Glimpse();
  Frame::On(FramePart::Picture)();
  Frame::On(FramePart::Overlay)();
  state.isWanted = false;
}

std::string Window::Jpeg(glm::ivec2 size) {
  constexpr int kQuality = 80;
  const State whole = state;
  if (size != whole.size) {  // a smaller target takes its place meanwhile
    MakeTarget(size);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, whole.target);
    glBlitFramebuffer(0, 0, whole.size.x, whole.size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
  }
  std::vector<uint32_t> pixels = ReadPixels();
  const SurfacePtr surface = MakeSurface(pixels);
  std::string bytes(pixels.size() * 4, '\0');  // none is ever larger
  SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
  const bool isWritten = surface && IMG_SaveJPG_RW(surface.get(), file, 0, kQuality) == 0;
  bytes.resize(isWritten ? static_cast<size_t>(SDL_RWtell(file)) : 0);
  SDL_RWclose(file);
  if (size != whole.size) {
    DropTarget();
    state = whole;
    Bind();
  }
  return bytes;
}

void Window::SavePicture(const std::string& file) {
  Draw();
  std::vector<uint32_t> pixels = ReadPixels();
  const SurfacePtr surface = MakeSurface(pixels);
  if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
    Fail("The picture " + file + " can't be written");
}

}  // namespace engine

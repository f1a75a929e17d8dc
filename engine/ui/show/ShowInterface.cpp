// Draws a scene with its interface into a PNG, to be looked at while it is written.

#include <cstdio>

#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Input.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

const char* const kHelp =
    "show-interface FILE.png SCENE [--size W H] [--wait SECONDS]\n"
    "               [--tap NAME] [--press NAME] [--touch X Y] [--drag X Y]\n"
    "Steps are taken in the order in which they stand. Only --tap lifts the finger again.\n";

void Wait(double seconds) {
  for (int i = 0; i < seconds * 60; ++i) Frame::Run(1.0 / 60);
}

int Run(const std::vector<std::string>& words) {
  glm::ivec2 size(1080, 1920);
  for (size_t i = 2; i + 2 < words.size(); ++i) {
    if (words[i] == "--size") size = {std::stoi(words[i + 1]), std::stoi(words[i + 2])};
  }
  Window::Open({.size = size, .isHidden = true});
  const auto load = Scenes::Load(words[1]);
  Wait(0.1);
  if (!load->Succeeded()) throw std::runtime_error(load->Failure());
  for (size_t i = 2; i + 1 < words.size(); ++i) {
    std::string refusal;
    const auto place = [&] { return glm::vec2(std::stof(words.at(i + 1)), std::stof(words.at(i + 2))); };
    if (words[i] == "--touch") Input::Press(place());
    if (words[i] == "--drag") Input::MoveTo(place());
    if (words[i] == "--wait") Wait(std::stod(words[i + 1]));
    if (words[i] == "--tap") refusal = Input::Tap(words[i + 1]);
    if (words[i] == "--press") refusal = Input::PressOn(words[i + 1]);
    if (!refusal.empty()) std::fprintf(stderr, "%s\n", refusal.c_str());
  }
  Wait(0.1);
  Window::SavePicture(words[0]);
  std::printf("%d draw calls for %zu widgets\n", Interface::DrawCallCount(), Interface::All().size());
  Frame::End();
  Window::Close();
  return 0;
}

}  // namespace
}  // namespace engine

int main(int count, char** words) {
  if (count < 3) {
    std::fputs(engine::kHelp, stderr);
    return 2;
  }
  try {
    return engine::Run({words + 1, words + count});
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}

#include "app/session/DesktopMessages.h"

#include <SDL.h>

#include <memory>

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "platform/Program.h"

namespace app {
namespace {

constexpr const char* kProgram = "notify-send";

struct Message {
  platform::AndroidNotification notification;
  std::function<void()> tap;
  std::unique_ptr<platform::Program> program;  // runs until the message is clicked or goes away
  bool isPlain = false;
};
engine::PerRun<std::vector<Message>> messages;

// Desktops read the message as a page, but not the title.
std::string Escape(const std::string& text) {
  return engine::Replace(engine::Replace(text, "&", "&amp;"), "<", "&lt;");
}

void Send(Message& message) {
  std::vector<std::string> words{kProgram, "--app-name=Pebbleford"};
  if (!message.isPlain) words.push_back("--action=default=Pebbleford");
  words.insert(words.end(), {"--", message.notification.title, Escape(message.notification.message)});
  message.program = std::make_unique<platform::Program>(words);
}

void BringBack() {
  if (SDL_Window* window = SDL_GL_GetCurrentWindow()) {
    SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
  }
}

// False once nothing more is to be expected of it.
bool Look(Message& message) {
  const auto end = message.program->FindEnd();
  if (!end) return true;
  if (!end->isSuccess && !std::exchange(message.isPlain, true)) {  // older ones know no clicks
    Send(message);
    return true;
  }
  if (end->output.starts_with("default")) {
    message.tap();
    BringBack();
  }
  return false;
}

}  // namespace

void DesktopMessages::Show(const platform::AndroidNotification& notification, std::function<void()> tap) {
  Message& message = messages->emplace_back();
  message.notification = notification;
  message.tap = std::move(tap);
  Send(message);
}

void DesktopMessages::Step() {
  platform::AndroidNotifications::ShowDue();
  std::erase_if(*messages, [](Message& message) { return !Look(message); });
}

void DesktopMessages::OnPauseChanged(bool isPaused) {
  if (!isPaused) messages->clear();
}

}  // namespace app

// The program: what it was asked for, a window or none, and the loop.

#include <SDL.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <optional>
#include <thread>

#include "app/session/DesktopMessages.h"
#include "app/session/Options.h"
#include "app/session/Script.h"
#include "app/session/Session.h"
#include "app/session/WindowPlace.h"
#include "engine/base/Clock.h"
#include "engine/base/Folders.h"
#include "engine/picture/Window.h"
#include "engine/scene/Content.h"
#include "engine/sound/Speaker.h"
#include "engine/ui/Input.h"
#include "platform/GamesService.h"

namespace app {
namespace {

enum ExitStatus { kWell = 0, kFailed = 1, kMisused = 2 };

constexpr glm::ivec2 kPhone{540, 960};

// Where there is nobody to steer, a tour shows the game all the same: the same one each time.
void PlanTour(Options& options, const std::string& newTown) {
  if (!options.scene.empty()) throw UsageError("there is no display here: --scene needs one, or a --script");
  options.isHeadless = true;
  options.dataFolder = newTown;
  options.script = (engine::Content::Folder() / "tour.script").string();
  options.size = {1080, 1920};
  if (!options.seed) options.seed = 1;
  if (options.pictures.empty()) options.pictures = "pictures";
  std::puts("There is no display here, so the game plays by itself for a minute or two.");
  std::fflush(stdout);
}

void PlayScript(Session& session, const Options& options) {
  if (!options.pictures.empty()) std::filesystem::create_directories(options.pictures);
  Script script(session, options.script, options.pictures);
  while (script.Step()) session.RunFrame();
}

// A hair less than the screen's beat, or a sixtieth of a second: where the driver waits for the screen it has
// the say, and where it doesn't the game takes no more of the processor than it needs.
std::chrono::duration<double> ShortestFrame() {
  SDL_DisplayMode screen{};
  SDL_GetCurrentDisplayMode(0, &screen);
  return std::chrono::duration<double>(0.97 / std::max(60, screen.refresh_rate));
}

// Copies of the save may still be on their way when the player looks elsewhere.
void StepUnseen() {
  DesktopMessages::Step();
  platform::GamesService::AnswerNow();
}

// Nor does anybody want to watch or hear a game that he has closed, while it hands over the last of them.
void Vanish() {
  if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_HideWindow(window);
  for (const auto group : {engine::SoundGroup::Effects, engine::SoundGroup::Music}) {
    engine::Speaker::SetVolume(group, 0);
  }
}

// What the stores have earned while the device slept is the player's, too.
void PlayByHand(Session& session) {
  using engine::Clock;
  const std::chrono::duration<double> shortest = ShortestFrame();
  for (engine::TimeSpan last = Clock::SinceBoot(); !session.IsOver();) {
    engine::Input::WaitWhilePaused(&StepUnseen);
    const engine::TimeSpan now = Clock::SinceBoot();
    session.RunFrame((now - last).TotalSeconds());
    last = now;
    const std::chrono::duration<double> taken((Clock::SinceBoot() - now).TotalSeconds());
    std::this_thread::sleep_for(shortest - taken);
  }
  Vanish();
}

void Play(Options options) {
  const bool isTour = !options.isHeadless && options.script.empty() && !engine::Window::HasDisplay();
  std::optional<engine::ScratchFolders> newTown;
  if (isTour) PlanTour(options, newTown.emplace().Path());
  const bool isPlaced = !options.isHeadless && !options.size;
  if (isPlaced) options.size = WindowPlace::FitScreen();
  engine::Window::Open({.size = options.size.value_or(kPhone), .isHidden = options.isHeadless});
  Session session(options);
  if (isPlaced) WindowPlace::Restore();
  if (options.script.empty()) {
    PlayByHand(session);
  } else {
    PlayScript(session, options);
  }
  if (isPlaced) WindowPlace::Keep();
  if (isTour) {
    std::printf("The pictures are in %s\n", std::filesystem::absolute(options.pictures).c_str());
  }
}

int Run(const std::vector<std::string>& arguments) {
  try {
    const Options options = Options::Parse(arguments);
    if (options.isHelpAsked) {
      std::fputs(Options::Help().c_str(), stdout);
    } else {
      Play(options);
    }
    return kWell;
  } catch (const UsageError& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return kMisused;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return kFailed;
  }
}

}  // namespace
}  // namespace app

int main(int count, char** words) {
  return app::Run({words + 1, words + count});
}

#include "app/session/Session.h"

#include <SDL.h>

#include "app/session/AlertWindow.h"
#include "core/ActiveScene.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "engine/net/Reachability.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Window.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Speaker.h"
#include "engine/ui/Input.h"
#include "framework/Boot.h"
#include "framework/LocalBackend.h"
#include "game/start/InitManager.h"
#include "game/start/LoadInitScene.h"
#include "platform/AndroidAlerts.h"
#include "platform/Browser.h"

namespace app {
namespace {

constexpr const char* kFirstScene = "LoadInitScene";

// The backend that comes with the game, and pages for whoever is there to read them. Without anybody, the
// same replies come in the same frames each time.
void ReachOutside(bool isHeadless) {
  using framework::LocalBackend;
  LocalBackend::Start(isHeadless ? LocalBackend::Road::Direct : LocalBackend::Road::Network);
  platform::AndroidAlerts::SetPresenter(&AlertWindow::Show);
  if (isHeadless) return;
  platform::Browser::SetOpener([](const std::string& address) { SDL_OpenURL(address.c_str()); });
}

void BootGame() {
  framework::Boot boot;
  boot.CodeLoaded = {&core::ActiveScene::RegisterActiveSceneListener,
                     &game::LoadInitScene::OnAfterAssembliesLoaded};
  boot.BeforeFirstScene.push_back(&game::InitManager::OnBeforeSceneLoad);
  boot.Run();
}

}  // namespace

Session::Session(const Options& options) {
  engine::Log::SetVerbose(options.isVerbose);
  if (!options.dataFolder.empty()) engine::Folders::SetRoot(options.dataFolder);
  if (options.isHeadless) {
    clock_.emplace();
    engine::Device::Current().locale = "en-US";
  }
  engine::Clock::RealTime();  // real time counts from here
  if (options.seed) engine::Random::Shared().Seed(*options.seed);
  // All that the game talks to is on this machine.
  engine::SetReachability(engine::Reachability::LocalNetwork);

  engine::Input::Listen();
  if (!options.isHeadless) engine::Speaker::Open();
  engine::Facts::Add("scene", [] { return engine::Scenes::Active().Name; });
  engine::Facts::Add("time", [] { return std::to_string(engine::Time::Now()); });
  engine::Facts::Add("draw_calls", [] { return std::to_string(engine::Picture::LastCost().drawCalls); });
  engine::Facts::Add("triangles", [] { return std::to_string(engine::Picture::LastCost().triangles); });

  ReachOutside(options.isHeadless);
  BootGame();
  start_ = engine::Scenes::Load(options.scene.empty() ? kFirstScene : options.scene);
}

Session::~Session() {
  engine::Preferences::Flush();
  engine::Frame::End();
}

void Session::RunFrame(double seconds) {
  if (clock_) clock_->Advance(seconds);
  if (engine::Window::IsSeen()) engine::Window::Begin();
  engine::Frame::Run(seconds);
  if (start_->IsDone() && !start_->Succeeded()) throw std::runtime_error(start_->Failure());
  if (engine::Window::IsSeen()) engine::Window::Present();
}

void Session::Run(double seconds) {
  for (double passed = 0; passed < seconds - kFrame / 2; passed += kFrame) RunFrame();
}

bool Session::IsOver() const {
  return engine::Input::IsQuitAsked() || engine::Frame::IsQuitAsked();
}

}  // namespace app

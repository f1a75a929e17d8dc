#include "app/session/Session.h"

#include <SDL.h>
#include <malloc.h>

#include "analytics/Start.h"
#include "app/session/AlertWindow.h"
#include "app/session/DesktopMessages.h"
#include "app/session/WindowCamera.h"
#include "core/ActiveScene.h"
#include "core/device/AndroidBridge.h"
#include "core/device/GeoIP.h"
#include "core/performance/RuntimeSamplers.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/Random.h"
#include "engine/base/Sleep.h"
#include "engine/net/Reachability.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Window.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Speaker.h"
#include "engine/ui/Input.h"
#include "framework/Boot.h"
#include "framework/CannotStart.h"
#include "framework/CountryLookup.h"
#include "framework/LocalBackend.h"
#include "framework/PrivacyHelper.h"
#include "framework/SaveDataHelper.h"
#include "game/ads/AdsHelper.h"
#include "game/ads/films/BannerPlace.h"
#include "game/ads/films/FilmScreen.h"
#include "game/shop/Product.h"
#include "game/shop/PurchaseFacts.h"
#include "game/start/InitManager.h"
#include "game/start/LoadInitScene.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidNotifications.h"
#include "platform/AndroidPermissions.h"
#include "platform/AndroidRecorder.h"
#include "platform/Browser.h"
#include "platform/Diary.h"
#include "platform/PriceList.h"
#include "platform/ads/BannerView.h"
#include "platform/ads/MobileAds.h"

namespace app {
namespace {

constexpr const char* kFirstScene = "LoadInitScene";
constexpr double kSecondsToHandOver = 6;  // for a game that was just closed

// What a thread has let go of otherwise stays with the process, and a tune takes up to 20 MB.
void KeepMemorySmall() {
  mallopt(M_MMAP_THRESHOLD, 1 << 20);
  mallopt(M_TRIM_THRESHOLD, 2 << 20);  // frames need the same small pieces over and over
  mallopt(M_ARENA_MAX, 2);
}

// The backend that comes with the game, and pages for whoever is there to read them. Without anybody, the
// same replies come in the same frames each time.
void ReachOutside(bool isHeadless) {
  using framework::LocalBackend;
  LocalBackend::Start(isHeadless ? LocalBackend::Road::Direct : LocalBackend::Road::Network);
  core::DeviceSpy::GeoIP::SetService(
      {.address = framework::CountryLookup::Address(), .hash = framework::CountryLookup::Hash()});
  platform::AndroidAlerts::SetPresenter(&AlertWindow::Show);
  if (engine::Window::IsOpen()) {
    platform::AndroidRecorder::SetCamera(
        [](const std::string& file) { return std::make_unique<WindowCamera>(file); });
  }
  platform::MobileAds::SetPresenter(&game::FilmScreen::Show);
  platform::BannerView::SetPresenter(&game::BannerPlace::Show);
  platform::PriceList::Set([](const std::string& id) {
    const auto product = game::ProductKind::FindProduct(id);
    return product ? product->price : "";
  });
  if (isHeadless) return;
  platform::AndroidNotifications::SetPresenter(&DesktopMessages::Show);
  engine::Input::OnPauseChanged() += engine::Callback<bool>::To<&DesktopMessages::OnPauseChanged>();
  platform::Browser::SetOpener([](const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; });
}

// What the device is taken for instead of what it is.
void ReadDevice() {
  const std::string path = engine::Files::Join(engine::Folders::Data(), "device.json");
  if (!engine::Files::IsFile(path)) return;
  try {
    const std::string text = engine::Files::ReadText(path);
    engine::FromJson(text, engine::Device::Current());
    const auto said = engine::ReadJson(text);
    for (const auto& [name, value] : said->Members()) {
      if (engine::TypeOf<engine::Device>().FindField(name)) continue;
      std::string known;
      for (const engine::Field& field : engine::TypeOf<engine::Device>().fields) known += " " + field.name;
      throw std::runtime_error("there is no \"" + name + "\"; there are:" + known);
    }
  } catch (const std::exception& error) {
    throw std::runtime_error(path + ": " + error.what());
  }
}

// Whoever travels plays by the rules of his new country within a month.
void FindCountry() {
  if (framework::PrivacyHelper::Instance().IsOptOut()) return;
  core::DeviceSpy::GeoIP::FetchIfStale(core::TimeInterval::OfDays(30));
}

// Nobody may hear of the game again that is in the background: the system ends it without a word.
void SaveWhatWaits(bool isPaused) {
  auto& save = framework::SaveDataHelper::Instance();
  if (isPaused && save.IsSaveScheduled()) save.SaveImmediate();
}

void BootGame() {
  framework::Boot boot;
  boot.CodeLoaded = {&core::ActiveScene::RegisterActiveSceneListener, &core::AndroidBridge::OnAppLaunch,
                     &core::RuntimeSamplers::Load, &FindCountry};
  boot.Services = {&framework::Boot::Make<game::AdsHelper>};
  analytics::AddTo(boot);
  boot.CodeLoaded.push_back(&game::LoadInitScene::OnAfterAssembliesLoaded);
  boot.CodeLoaded.push_back(&game::PurchaseFacts::Offer);
  boot.BeforeFirstScene.push_back(&game::InitManager::OnBeforeSceneLoad);
  boot.Run();
}

}  // namespace

Session::Session(const Options& options) : options_(options) {
  try {
    Start();
  } catch (const framework::CannotStart& reason) {
    engine::Frame::End();
    if (!options.isHeadless) {
      SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Pebbleford", reason.what(), nullptr);
    }
    throw;
  }
}

void Session::Start() {
  KeepMemorySmall();
  engine::Log::SetVerbose(options_.isVerbose);
  if (!options_.dataFolder.empty()) engine::Folders::SetRoot(options_.dataFolder);
  engine::Files::MakeFolder(engine::Folders::Data());  // without it nothing that is played would last
  folder_.emplace(!options_.dataFolder.empty(), options_.isHeadless ? 0 : kSecondsToHandOver);
  if (options_.isHeadless) {
    options_.date ? clock_.emplace(*options_.date) : clock_.emplace();
    engine::Device::Current().locale = "en-US";
  }
  ReadDevice();
  engine::Frame::SetWatched(!options_.isHeadless);
  engine::Clock::RealTime();  // real time counts from here
  if (options_.seed) engine::Random::Shared().Seed(*options_.seed);
  SetOnline(isOnline_);
  SetAllowed(isAllowed_);

  engine::Input::Listen();
  engine::Input::OnPauseChanged() += engine::Callback<bool>::To<&SaveWhatWaits>();
  if (!options_.isHeadless) engine::Speaker::Open();
  AddFacts();
  ReachOutside(options_.isHeadless);
  BootGame();
  start_ = engine::Scenes::Load(options_.scene.empty() ? kFirstScene : options_.scene);
}

// What scripts may ask in every scene.
void Session::AddFacts() {
  engine::Facts::Add("scene", [] { return engine::Scenes::Active().Name; });
  // Until the game's loading screen tells it; a scene by itself has none.
  engine::Facts::Add("loading", [this] {
    const bool isScenePlayed = !options_.scene.empty() && start_ && start_->IsDone();
    return isScenePlayed ? "no" : "yes";
  });
  engine::Facts::Add("time", [] { return std::to_string(engine::Time::Now()); });
  engine::Facts::Add("country", &core::DeviceSpy::CountryISOString);
  engine::Facts::Add("slow_frames",
                     [] { return std::to_string(core::RuntimeSamplers::CountRecentSlowFrames()); });
  engine::Facts::Add("memory", [] { return std::to_string(core::DeviceSpy::CalcRAMUsageMB()); });
  engine::Facts::Add("draw_calls", [] { return std::to_string(engine::Picture::LastCost().drawCalls); });
  engine::Facts::Add("triangles", [] { return std::to_string(engine::Picture::LastCost().triangles); });
  engine::Facts::Add("outside", &platform::Diary::Last);
  engine::Facts::Add("alert", &AlertWindow::Message);
}

Session::~Session() {
  engine::Frame::End();
}

void Session::RunFrame(double seconds) {
  if (clock_) clock_->Advance(seconds);
  if (engine::Window::IsSeen()) engine::Window::Begin();
  engine::Frame::Run(seconds + std::exchange(away_, 0));
  if (start_->IsDone() && !start_->Succeeded()) throw std::runtime_error(start_->Failure());
  if (engine::Window::IsSeen()) engine::Window::Present();
}

void Session::Leave(double seconds, const std::string& notification) {
  engine::Input::SetPaused(true);
  engine::Sleep(engine::TimeSpan::FromSeconds(seconds));
  away_ += seconds;
  platform::AndroidNotifications::ShowDue();
  const bool isTapped = notification.empty() || platform::AndroidNotifications::Tap(notification);
  engine::Input::SetPaused(false);
  engine::Input::SetFocus(true);
  if (!isTapped) throw std::runtime_error("there was no notification \"" + notification + "\"");
}

// All that the game talks to is on this machine.
void Session::SetOnline(bool isOnline) {
  isOnline_ = isOnline;
  engine::SetReachability(isOnline ? engine::Reachability::LocalNetwork : engine::Reachability::None);
  framework::LocalBackend::SetReached(isOnline);
}

void Session::SetAllowed(bool isAllowed) {
  isAllowed_ = isAllowed;
  platform::AndroidPermissions::SetAllowed(isAllowed);
}

void Session::Restart(double seconds) {
  engine::Frame::End();
  if (clock_) options_.date = engine::Clock::UtcNow() + engine::TimeSpan::FromSeconds(seconds);
  if (options_.seed) ++*options_.seed;  // another run throws its own dice
  Start();
}

void Session::Run(double seconds) {
  for (double passed = 0; passed < seconds - kFrame / 2; passed += kFrame) RunFrame();
}

bool Session::IsOver() const {
  return engine::Input::IsQuitAsked() || engine::Frame::IsQuitAsked();
}

}  // namespace app

// What the nine stores cost a cheap phone, in processor time without drawing: a frame of each when everything
// in it is bought, the longest frames of one that grows, with a film and a journey, and an hour of the bot.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/Fumbler.h"
#include "app/session/Playthrough.h"
#include "app/session/StoreArrival.h"
#include "bench/BusyTime.h"
#include "engine/base/Enumeration.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/sound/Speaker.h"
#include "framework/EventCenter.h"
#include "game/ads/films/FilmScreen.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"

namespace {

using game::MapName;

std::string Folder() {
  return std::filesystem::temp_directory_path() / "pebbleford-store-bench";
}
app::Options Play() {
  return {.isHeadless = true, .seed = 1, .dataFolder = Folder()};
}
MapName StoreOf(const benchmark::State& state) {
  return static_cast<MapName>(state.range(0));
}

// All that it sells stands, and all who can be hired work there.
void FillStore(MapName store) {
  std::filesystem::remove_all(Folder());
  app::FinishStore(Folder(), store);
  app::Session session(Play());
  session.Run(5);
  if (const auto* workers = game::HRWorkerConfig::Instance().WorkerDataMap().Find(store)) {
    for (const auto& worker : *workers) game::SaveDataManager::Instance().AddPlayerProperties(worker->ID());
  }
  session.Run(3);
}

void FrameOfTheFullStore(benchmark::State& state, bool isWatched) {
  FillStore(StoreOf(state));
  app::Session session(Play());
  session.Run(120);
  app::Fumbler visitor(0, 1);  // who only puts away what the day offers
  for (double time = 0; !visitor.Step(time); time += app::Session::kFrame) session.RunFrame();
  engine::Frame::SetWatched(isWatched);
  state.SetLabel(engine::EnumText(StoreOf(state)) + ", " + *engine::Facts::Get("customers") + " customers");
  std::vector<double> frames;
  for (auto _ : state) {
    const double start = BusyMilliseconds();
    session.RunFrame();
    frames.push_back(BusyMilliseconds() - start);
  }
  const auto middle = frames.begin() + static_cast<std::ptrdiff_t>(frames.size() / 2);
  std::ranges::nth_element(frames, middle);
  state.counters["median, us"] = 1000 * *middle;  // what else the machine does hardly shows in it
}

// What a player feels of the first quarter of an hour. SDL_AUDIODRIVER=dummy will do for the sound.
void GrowingStore(benchmark::State& state) {
  constexpr int kSeconds = 900;
  constexpr double kLong = 1.6;  // on a phone ten times slower the next picture comes too late
  std::filesystem::remove_all(Folder());
  app::ArriveAtStore(Folder(), StoreOf(state));
  app::Session session(Play());
  engine::Speaker::Open();
  engine::Frame::SetWatched(true);
  while (engine::Facts::Get("loading") != "no") session.RunFrame();
  game::AutoPlaySetting::StartAutoPlay();
  double longest = 0;
  int longNum = 0;
  const auto run = [&](double seconds) {
    for (double time = 0; time < seconds; time += app::Session::kFrame) {
      const double start = BusyMilliseconds();
      session.RunFrame();
      const double busy = BusyMilliseconds() - start;
      longNum += busy > kLong;
      longest = std::max(longest, busy);
    }
  };
  for (auto _ : state) {
    run(kSeconds / 3);
    game::FilmScreen::Show({.format = platform::AdFormat::Rewarded, .earn = [] {}, .close = [] {}});
    run(20);
    engine::World::Visit<game::FilmScreen>([](game::FilmScreen& film) { film.Close(); });
    run(kSeconds / 3);
    framework::EventCenter::PostEvent<game::OnEnterOverWorldEvent>();
    game::SceneLoader::Instance().LoadScene(game::LoadSceneType::Overworld, true);
    run(5);
    framework::EventCenter::PostEvent<game::OnLeaveOverWorldEvent>();
    game::SceneLoader::Instance().LoadScene(game::LoadSceneType::CurrentMap, true);
    run(kSeconds / 3);
  }
  state.counters["longest, ms"] = longest;
  state.counters["over 1.6 ms"] = longNum;
}

// As the programs beside the game play it.
void HourOfTheBot(benchmark::State& state) {
  constexpr int kFramesASecond = 20;
  std::filesystem::remove_all(Folder());
  app::ArriveAtStore(Folder(), StoreOf(state));
  app::Session session(Play());
  app::Playthrough game(session, kFramesASecond);
  for (auto _ : state) game.Run(3600);
  state.SetLabel(engine::EnumText(StoreOf(state)) + ", " + std::to_string(game.BoughtNodeNum()) + " bought");
}

void AllStores(benchmark::internal::Benchmark* stores) {
  stores->ArgName("store");
  for (const int map : {0, 1, 2, 3, 4, 6, 7, 8, 9}) stores->Arg(map);
}
BENCHMARK_CAPTURE(FrameOfTheFullStore, ForAPlayer, true)
    ->Apply(&AllStores)
    ->Iterations(3600)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOfTheFullStore, WithNobodyWatching, false)
    ->Apply(&AllStores)
    ->Iterations(3600)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK(GrowingStore)->Apply(&AllStores)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(HourOfTheBot)
    ->Apply(&AllStores)
    ->Iterations(1)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();

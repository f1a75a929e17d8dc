// What a frame of the first store costs when everything in it is bought, and the longest frames of three
// stores while they are played: processor time, without drawing.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "bench/BusyTime.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"
#include "engine/sound/Speaker.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"

namespace {

std::string folder;

app::Options Play() {
  return {.isHeadless = true, .seed = 1, .dataFolder = folder};
}

// Buys all nodes behind the player's back; the next start finds them standing.
void BuyEverything() {
  app::Session session(Play());
  session.Run(5);
  auto& save = game::SaveDataManager::Instance();
  for (const auto& node : game::MapUnlockConfigTable::Instance().DataList()) {
    if (node->BuyItemType != game::BuyObjectType::Store) save.AddPlayerProperties(node->NodeKey);
  }
  for (const char* worker : {"1_1000", "1_1001", "1_1002", "1_1003"}) save.AddPlayerProperties(worker);
  game::PlayerPrefsProperties::CurrentTutorialGuide.Set(game::TutorialGuideStep::Finished);
  session.Run(3);
}

void FrameOfTheFullStore(benchmark::State& state, bool isWatched) {
  folder = std::filesystem::temp_directory_path() / "pebbleford-store-bench";
  std::filesystem::remove_all(folder);
  BuyEverything();
  app::Session session(Play());
  session.Run(120);
  engine::Frame::SetWatched(isWatched);
  state.SetLabel(*engine::Facts::Get("customers") + " customers");
  for (auto _ : state) session.RunFrame();
}
BENCHMARK_CAPTURE(FrameOfTheFullStore, ForAPlayer, true)->Iterations(3600)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOfTheFullStore, WithNobodyWatching, false)
    ->Iterations(3600)
    ->Unit(benchmark::kMicrosecond);

// The longest frame of half an hour in which the bot plays, with sound (SDL_AUDIODRIVER=dummy will do).
void HalfAnHour(benchmark::State& state) {
  folder = std::filesystem::temp_directory_path() / "pebbleford-store-bench";
  std::filesystem::remove_all(folder);
  app::ArriveAtStore(folder, static_cast<game::MapName>(state.range(0)));
  app::Session session(Play());
  engine::Speaker::Open();
  session.Run(10);
  engine::Frame::SetWatched(true);
  game::AutoPlaySetting::StartAutoPlay();
  for (auto _ : state) state.counters["longest, ms"] = LongestFrame(session, 1800);
}
BENCHMARK(HalfAnHour)->ArgName("store")->Arg(0)->Arg(3)->Arg(7)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();

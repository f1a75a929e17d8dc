// What a frame of the first store costs when everything in it is bought: processor time, without drawing.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/scene/Facts.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/growth/MapUnlockConfigTable.h"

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

void FrameOfTheFullStore(benchmark::State& state) {
  folder = std::filesystem::temp_directory_path() / "pebbleford-store-bench";
  std::filesystem::remove_all(folder);
  BuyEverything();
  app::Session session(Play());
  session.Run(120);
  state.SetLabel(*engine::Facts::Get("customers") + " customers");
  for (auto _ : state) session.RunFrame();
}
BENCHMARK(FrameOfTheFullStore)->Iterations(3600)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();

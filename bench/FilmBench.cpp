// What stands in for an advertisement comes while one plays: the longest frame of each film's start, in
// processor time without drawing, but with its tune (SDL_AUDIODRIVER=dummy will do). A frame has 16 ms.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/Session.h"
#include "bench/BusyTime.h"
#include "engine/base/Preferences.h"
#include "engine/scene/Frame.h"
#include "engine/sound/Speaker.h"
#include "game/ads/films/FilmScreen.h"

namespace {

void StartFilm(benchmark::State& state, int number) {
  const std::string folder = (std::filesystem::temp_directory_path() / "pebbleford-film-bench").string();
  std::filesystem::remove_all(folder);
  app::Session session({.isHeadless = true, .seed = 1, .dataFolder = folder});
  engine::Speaker::Open();
  engine::Preferences::SetInt("NextFilm", number);
  session.Run(20);
  engine::Frame::SetWatched(true);
  for (auto _ : state) {
    const double start = BusyMilliseconds();
    game::FilmScreen::Show({.format = platform::AdFormat::Rewarded, .earn = [] {}, .close = [] {}});
    state.counters["start, ms"] =
        BusyMilliseconds() - start + LongestFrame(session, app::Session::kFrame / 2);
    state.counters["then, ms"] = LongestFrame(session, 18);
  }
}

}  // namespace

int main(int count, char** words) {
  const std::vector<std::string> films = game::FilmScreen::Films();
  for (int i = 0; i < static_cast<int>(films.size()); ++i) {
    benchmark::RegisterBenchmark(films[static_cast<size_t>(i)].c_str(), StartFilm, i)
        ->Iterations(1)
        ->Unit(benchmark::kMillisecond);
  }
  benchmark::Initialize(&count, words);
  benchmark::RunSpecifiedBenchmarks();
}

// What a popup costs in the frame that it costs most in: processor time without drawing, for the first time
// it is opened and for the second. A frame has 16 ms.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/PopupSamples.h"
#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "bench/BusyTime.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Input.h"

namespace {

// Adds the opening call to the longest frame after it, as if both fell into the same frame, which
// is the worst case.
double Open(app::Session& session, const std::string& popup) {
  const double start = BusyMilliseconds();
  app::PopupSamples::Open(popup);
  const double opening = BusyMilliseconds() - start;
  return opening + LongestFrame(session, 1.5);
}

void CloseAll(app::Session& session) {
  // One press of back may not be enough when popups follow each other. The limit of ten ends the
  // loop even if a popup will not close.
  for (int i = 0; i < 10 && engine::Facts::Get("popup") != "none"; ++i) {
    engine::Input::PressBack();
    session.Run(1);
  }
}

void OpenPopup(benchmark::State& state, const std::string& popup) {
  const std::string folder = (std::filesystem::temp_directory_path() / "pebbleford-popup-bench").string();
  // Each popup starts from a store finished anew, so nothing saved by the benchmark before it
  // counts.
  std::filesystem::remove_all(folder);
  app::FinishStore(folder, game::MapName::Map1_FarmersMarket);
  app::Session session({.isHeadless = true, .dataFolder = folder});
  session.Run(20);
  CloseAll(session);
  engine::Frame::SetWatched(true);
  for (auto _ : state) {
    state.counters["first, ms"] = Open(session, popup);
    CloseAll(session);
    state.counters["second, ms"] = Open(session, popup);
    CloseAll(session);
    // The longest frame with the popups closed, to compare the other two numbers with.
    state.counters["none, ms"] = LongestFrame(session, 1.5);
  }
}

}  // namespace

int main(int count, char** words) {
  for (const std::string& popup : app::PopupSamples::Names()) {
    // One iteration only: another would overwrite the counters, and its "first" would no longer be
    // the first opening in this session.
    benchmark::RegisterBenchmark(popup.c_str(), OpenPopup, popup)
        ->Iterations(1)
        ->Unit(benchmark::kMillisecond);
  }
  benchmark::Initialize(&count, words);
  benchmark::RunSpecifiedBenchmarks();
}

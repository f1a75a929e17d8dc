// Lets the bot play the game from a new save, as fast as the machine can, and tells how it went.

#include <cstdio>
#include <string>

#include "app/session/Options.h"
#include "app/session/Playthrough.h"
#include "app/session/Trial.h"
#include "engine/base/Folders.h"

namespace {

using app::Playthrough;

constexpr const char* kUsage =
    "pace [MINUTES [SEED [LAST_SEED]]]\n"
    "Plays that long, 60 minutes by default, and tells each purchase. With a last seed it plays\n"
    "all of them, a line each, and ends with 1 when anything was stuck in one, or one popup came right "
    "after\n"
    "another.\n";
constexpr int kFramesASecond = 20;

bool Play(uint64_t seed, double minutes, bool tellsAll) {
  const engine::ScratchFolders folders;
  app::Session session({.isHeadless = true, .seed = seed, .dataFolder = folders.Path()});
  Playthrough game(session, kFramesASecond);
  game.Run(minutes * 60);
  if (tellsAll) game.Tell();
  std::printf("seed %3d: %s\n", static_cast<int>(seed), game.Summary().c_str());
  std::fflush(stdout);
  return game.Stuck().empty() && !game.IsNagged();
}

}  // namespace

int main(int count, char** words) {
  return app::RunTrial(kUsage, [&] {
    const double minutes = count > 1 ? std::stod(words[1]) : 60;
    const uint64_t first = count > 2 ? std::stoull(words[2]) : 1;
    if (count < 4) return Play(first, minutes, true);
    const auto play = [=](uint64_t seed) { return Play(seed, minutes, false); };
    return app::PlaySeeds(first, std::stoull(words[3]), play);
  });
}

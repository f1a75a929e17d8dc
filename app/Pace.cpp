// Lets the bot play the game from a new save, as fast as the machine can, and tells how it went.

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <string>
#include <thread>

#include "app/session/Options.h"
#include "app/session/Playthrough.h"
#include "app/session/Trial.h"
#include "engine/base/Folders.h"

namespace {

using app::Playthrough;

constexpr const char* kUsage =
    "pace [MINUTES [SEED [LAST_SEED]]]\n"
    "Plays that long, 60 minutes by default, and tells each purchase. With a last seed it plays\n"
    "all of them, a line each, and ends with 1 when anything was stuck in one.\n";
constexpr int kFramesASecond = 20;

bool Play(uint64_t seed, double minutes, bool tellsAll) {
  const engine::ScratchFolders folders;
  app::Session session({.isHeadless = true, .seed = seed, .dataFolder = folders.Path()});
  Playthrough game(session, kFramesASecond);
  game.Run(minutes * 60);
  if (tellsAll) game.Tell();
  std::printf("seed %3d: %s\n", static_cast<int>(seed), game.Summary().c_str());
  std::fflush(stdout);
  return game.Stuck().empty();
}

// A process for each, as many at once as there are processors.
bool PlayAll(uint64_t first, uint64_t last, double minutes) {
  bool isWell = true;
  unsigned running = 0;
  const auto waitForOne = [&] {
    int status = 0;
    wait(&status);
    isWell &= status == 0;
    --running;
  };
  for (uint64_t seed = first; seed <= last; ++seed) {
    if (running >= std::max(1U, std::thread::hardware_concurrency() / 2)) waitForOne();
    ++running;
    if (fork() == 0) std::exit(Play(seed, minutes, false) ? 0 : 1);
  }
  while (running > 0) waitForOne();
  return isWell;
}

}  // namespace

int main(int count, char** words) {
  return app::RunTrial(kUsage, [&] {
    const double minutes = count > 1 ? std::stod(words[1]) : 60;
    const uint64_t first = count > 2 ? std::stoull(words[2]) : 1;
    if (count > 3) return PlayAll(first, std::stoull(words[3]), minutes);
    return Play(first, minutes, true);
  });
}

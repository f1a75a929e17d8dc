// Lets the bot play the game from a new save, as fast as the machine can, and tells how it went.

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <string>
#include <thread>

#include "app/session/Options.h"
#include "app/session/Playthrough.h"
#include "engine/base/Folders.h"

namespace {

using app::Playthrough;

constexpr const char* kUsage =
    "pace [MINUTES [SEED [LAST_SEED]]]\n"
    "Plays that long, 60 minutes by default, and tells each purchase. With a last seed it plays\n"
    "all of them, a line each, and ends with 1 when anything was stuck in one.\n";
constexpr int kFramesASecond = 20;

void TellTime(double time) {
  const int seconds = static_cast<int>(time);
  std::printf("%3d:%02d  ", seconds / 60, seconds % 60);
}

void TellAll(const Playthrough& game) {
  for (const Playthrough::Purchase& purchase : game.Purchases()) {
    TellTime(purchase.time);
    std::printf("%-6s %-16s for %5d, %5d left\n", purchase.key.c_str(), purchase.name.c_str(), purchase.price,
                purchase.money);
  }
  for (const Playthrough::Failure& failure : game.Failures()) {
    TellTime(failure.time);
    std::printf("the bot gave up: %s\n", failure.errand.c_str());
  }
}

bool Play(uint64_t seed, double minutes, bool tellsAll) {
  const engine::ScratchFolders folders;
  app::Session session({.isHeadless = true, .seed = seed, .dataFolder = folders.Path()});
  Playthrough game(session, kFramesASecond);
  game.Run(minutes * 60);
  if (tellsAll) TellAll(game);
  const std::string stuck = game.Stuck();
  std::printf(
      "seed %3d: first after %.0f s, longest gap %.0f s in 10 minutes, %.0f s in an hour; "
      "%d of %d nodes; longest wait %.0f s; stuck:%s\n",
      static_cast<int>(seed), game.FirstPurchase(), game.LongestGap(600), game.LongestGap(3600),
      game.BoughtNodeNum(), Playthrough::NodeNum(), game.LongestWait(),
      stuck.empty() ? " nothing" : stuck.c_str());
  std::fflush(stdout);
  return stuck.empty();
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
  try {
    const double minutes = count > 1 ? std::stod(words[1]) : 60;
    const uint64_t first = count > 2 ? std::stoull(words[2]) : 1;
    if (count > 3) return PlayAll(first, std::stoull(words[3]), minutes) ? 0 : 1;
    return Play(first, minutes, true) ? 0 : 1;
  } catch (const std::invalid_argument&) {
    std::fputs(kUsage, stderr);
    return 2;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

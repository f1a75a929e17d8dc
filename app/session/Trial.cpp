/*
 * Turns the outcome of a trial into an exit code, and spreads games over child processes whose own
 * exit codes bring their results back.
 */
#include "app/session/Trial.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <map>
#include <stdexcept>
#include <thread>

namespace app {

int RunTrial(const char* usage, const std::function<bool()>& run) {
  try {
    return run() ? 0 : 1;
  } catch (const std::invalid_argument&) {
    std::fputs(usage, stderr);
    return 2;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

bool PlaySeeds(uint64_t first, uint64_t last, const std::function<bool(uint64_t seed)>& play,
               const std::function<void(uint64_t seed)>& whenDone) {
  bool isWell = true;
  std::map<pid_t, uint64_t> running;
  const auto waitForOne = [&] {
    int status = 0;
    const uint64_t done = running.extract(wait(&status)).mapped();
    // One failure keeps this false to the end; a child killed by a signal counts as well.
    isWell &= status == 0;
    if (whenDone) whenDone(done);
  };
  for (uint64_t seed = first; seed <= last; ++seed) {
    // Eight hardware threads allow four games at once; an unknown count is 0 and allows one.
    if (running.size() >= std::max(1U, std::thread::hardware_concurrency() / 2)) waitForOne();
    const pid_t child = fork();
    if (child == 0) std::exit(play(seed) ? 0 : 1);
    running.emplace(child, seed);
  }
  while (!running.empty()) waitForOne();
  return isWell;
}

}  // namespace app

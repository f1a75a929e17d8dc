#pragma once

#include <algorithm>
#include <ctime>

#include "app/session/Session.h"

// Processor time of this thread. What else the machine does shows in it as little as possible.
inline double BusyMilliseconds() {
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
}

// In milliseconds, of those in that time of the game.
inline double LongestFrame(app::Session& session, double seconds) {
  double longest = 0;
  for (double time = 0; time < seconds; time += app::Session::kFrame) {
    const double start = BusyMilliseconds();
    session.RunFrame();
    longest = std::max(longest, BusyMilliseconds() - start);
  }
  return longest;
}

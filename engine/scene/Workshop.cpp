/*
 * Keeps ordered work in a queue and makes it strictly from the front, so a piece that has to wait
 * holds up those behind it.
 */
#include "engine/scene/Workshop.h"

#include <chrono>
#include <deque>

#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"

namespace engine {
namespace {

constexpr int kEffortInAFrame = 120;  // some 5 ms
constexpr std::chrono::milliseconds kTimeInAFrame{2};

struct Work {
  int effort;
  std::function<void()> make;
  std::function<bool()> isReady;
};
PerRun<std::deque<Work>> ordered;

}  // namespace

void Workshop::Order(int effort, std::function<void()> make, std::function<bool()> isReady) {
  ordered->push_back({effort, std::move(make), std::move(isReady)});
}

bool Workshop::IsIdle() {
  return ordered->empty();
}

// Whatever is too much for any frame has one of its own.
void Workshop::Step() {
  const auto start = std::chrono::steady_clock::now();
  for (int effort = 0; !ordered->empty();) {
    const Work& next = ordered->front();
    if (Frame::IsWatched()) {
      if (next.isReady && !next.isReady()) return;
      if (std::chrono::steady_clock::now() > start + kTimeInAFrame) return;
    } else {
      effort += next.effort;
      // The second test lets the first piece through whatever its size: 200 is made alone, while
      // of 50, 60 and 20 the first two are made.
      if (effort > kEffortInAFrame && effort > next.effort) return;
    }
    // Taken off the queue before it is made, so that `make` may order more.
    const Work work = std::move(ordered->front());
    ordered->pop_front();
    work.make();
  }
}

}  // namespace engine

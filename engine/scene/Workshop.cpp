#include "engine/scene/Workshop.h"

#include <deque>

#include "engine/base/PerRun.h"

namespace engine {
namespace {

constexpr int kEffortInAFrame = 120;  // some 5 ms

struct Work {
  int effort;
  std::function<void()> make;
};
PerRun<std::deque<Work>> ordered;

}  // namespace

void Workshop::Order(int effort, std::function<void()> make) {
  ordered->push_back({effort, std::move(make)});
}

bool Workshop::IsIdle() {
  return ordered->empty();
}

// Whatever is too much for any frame has one of its own.
void Workshop::Step() {
  for (int effort = 0; !ordered->empty();) {
    effort += ordered->front().effort;
    if (effort > kEffortInAFrame && effort > ordered->front().effort) return;
    const Work work = std::move(ordered->front());
    ordered->pop_front();
    work.make();
  }
}

}  // namespace engine

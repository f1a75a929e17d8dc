#pragma once

#include <functional>

namespace engine {

// What content that was read needs before anybody sees it, such as the triangles of its models. Each frame
// makes a little of it, and scenes and assets wait until all is there, so that they hold up no frame.
class Workshop {
 public:
  // `isReady` says whether another thread has done its part. While somebody watches, no frame waits for that,
  // and each makes what it has time for. Otherwise the same seed gives the same run: frames wait, and their
  // share is measured by the `effort`, in solids of a model, which is the same on every machine.
  static void Order(int effort, std::function<void()> make, std::function<bool()> isReady = {});
  static bool IsIdle();
  // A frame's share; the loop calls it.
  static void Step();
};

}  // namespace engine

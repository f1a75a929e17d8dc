#pragma once

#include <functional>
#include <vector>

#include "engine/scene/FrameTask.h"

namespace framework {

// Joins several pending jobs: calls back once when every counter has been counted down, and says so when that
// takes too long. Nothing in the game uses it yet.
//
//   BvCountCallback loaded([] { ... }, 20, {}, {1, shelves});
//   loaded.Check(1);                                            a shelf is there
class BvCountCallback : public engine::Object {
 public:
  explicit BvCountCallback(std::function<void()> endCallback, float timeoutSeconds = 20,
                           std::function<void()> timeoutCallback = {}, std::vector<int> counts = {});

  const std::vector<int>& CountList() const { return countList_; }
  // Counts one down, unless the index is negative, and sees whether all are done.
  void Check(int countIndex = -1);

  // Else it is a warning.
  bool IsTimeoutShowError = false;

 private:
  void OnTimeout();

  std::function<void()> endCallback_;
  std::vector<int> countList_;
  std::function<void()> timeoutCallback_;
  engine::TaskHandle timeoutFrameTask_;
};

}  // namespace framework

#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace game {

// When to ask for an advertisement again: the longer, the more often in a row there was none.
class AdReloadHandler {
 public:
  explicit AdReloadHandler(std::vector<int> intervals = {2, 4, 8, 16, 32, 64})
      : _intervalArray(std::move(intervals)) {}

  void StartReloadingAds() { _isReloadingAds = true; }
  void UpdateWithDeltaTime(float seconds) {
    if (_isReloadingAds) _elapsedTime += seconds;
  }
  // Once, without waiting.
  void ForceReload() { _shouldForceReload = true; }
  bool ShouldReloadAds() {
    if (!_isReloadingAds) return false;
    return std::exchange(_shouldForceReload, false) || _elapsedTime >= static_cast<float>(WaitingTime());
  }
  void ResetTimeElapsed() { _elapsedTime = 0; }

  void OnAdRequestSuccess() { failures_ = 0; }
  void OnAdRequestFailed() { ++failures_; }
  // In seconds, since the last request has failed.
  int WaitingTime() const {
    return _intervalArray[std::clamp<size_t>(failures_, 1, _intervalArray.size()) - 1];
  }

 private:
  std::vector<int> _intervalArray;
  size_t failures_ = 0;  // in a row
  bool _isReloadingAds = false;
  bool _shouldForceReload = false;
  float _elapsedTime = 0;
};

}  // namespace game

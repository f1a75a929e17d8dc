#include "game/growth/RunningTimes.h"

namespace game {
namespace {

constexpr int kSecondsBetweenSaves = 5;

}  // namespace

int RunningTimes::Of(const std::string& key) const {
  const int* left = left_.Find(key);
  return left ? *left : 0;
}

void RunningTimes::Add(const std::string& key, int seconds) {
  left_[key] += seconds;
  saved_.Set(left_);
}

void RunningTimes::End(const std::string& key) {
  if (left_.Remove(key)) saved_.Set(left_);
}

bool RunningTimes::Pass(const std::string& key) {
  int* left = left_.Find(key);
  if (!left || *left < 1) {
    End(key);
    return false;
  }
  if (--*left % kSecondsBetweenSaves == 0) saved_.Set(left_);
  return true;
}

}  // namespace game

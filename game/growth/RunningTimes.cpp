#include "game/growth/RunningTimes.h"

#include "game/save/Purse.h"

namespace game {
namespace {

constexpr int kSecondsBetweenSaves = 5;

}  // namespace

int RunningTimes::Of(const std::string& key) const {
  const int* left = saved_().Find(key);
  return left ? *left : 0;
}

void RunningTimes::Add(const std::string& key, int seconds) {
  saved_.Change([&](auto& times) { times[key] = AddWithin(0, times[key], seconds); });
}

void RunningTimes::End(const std::string& key) {
  saved_.Change([&](auto& times) { times.Remove(key); });
}

bool RunningTimes::Pass(const std::string& key) {
  if (Of(key) < 1) {
    End(key);
    return false;
  }
  saved_.ChangeUnsaved([&](auto& times) { --times[key]; });
  if (Of(key) % kSecondsBetweenSaves == 0) saved_.Save();
  return true;
}

}  // namespace game

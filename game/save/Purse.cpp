/*
 * Counts one currency in memory and carries it to and from its three saved values. A change is
 * clamped first, and what really moved then goes into the total gained or spent. The reports
 * compare saved totals, not counted ones, so a change shows up there once Save has run.
 */
#include "game/save/Purse.h"

#include <algorithm>
#include <limits>

#include "framework/BvDebug.h"

namespace game {
namespace {

int Within(int least, int64_t value) {
  return static_cast<int>(std::clamp<int64_t>(value, least, std::numeric_limits<int>::max()));
}

}  // namespace

int AddWithin(int least, int value, int change) {
  // Added in 64 bits, so the sum can't overflow before it is clamped.
  return Within(least, int64_t{value} + change);
}

void Purse::Load() {
  amount_ = std::max(0, savedAmount_());
  takenGained_ = gained_ = savedGained_();
  takenSpent_ = spent_ = savedSpent_();
}

void Purse::Save() const {
  savedSpent_.Set(spent_);
  savedGained_.Set(gained_);
  savedAmount_.Set(amount_);
}

void Purse::Change(int change) {
  const int before = std::exchange(amount_, AddWithin(0, amount_, change));
  int& total = change > 0 ? gained_ : spent_;
  // 100 charged 130 ends at 0 and adds -100, not -130, to what was spent.
  total = AddWithin(std::numeric_limits<int>::min(), total, amount_ - before);
  if (int64_t{before} + change < 0) {
    framework::BvDebug::LogErrorFormat("SaveData", "{0}: {1} charged, but there were {2}", savedAmount_.key,
                                       -int64_t{change}, before);
  }
}

void Purse::SetAmount(int amount) {
  amount_ = std::max(0, amount);
}

int Purse::TakeGained() {
  const int saved = savedGained_();
  return saved - std::exchange(takenGained_, saved);
}
int Purse::TakeSpent() {
  const int saved = savedSpent_();
  return saved - std::exchange(takenSpent_, saved);
}

}  // namespace game

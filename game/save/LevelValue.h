#pragma once

#include <algorithm>

#include "game/save/SavedValue.h"

namespace game {

// Never negative, and never so high that nobody could have reached it.
class LevelValue : public SavedValue<int> {
 public:
  using SavedValue::SavedValue;
  // Far beyond all that can be bought, and far from where sums of levels would overflow.
  static constexpr int kMost = 10'000;

  int operator()() const { return std::clamp(SavedValue::operator()(), 0, kMost); }

  template <class Function>
  void Change(Function change) const {
    const int before = (*this)();
    int level = before;
    change(level);
    if (level != before) Set(level);
  }
};

}  // namespace game

#pragma once

#include <string>

#include "engine/base/OrderedMap.h"
#include "game/save/SavedValue.h"

namespace game {

// Times in seconds that run down only while somebody counts them, by keys. What is added is saved at once,
// what has passed some seconds later: a game that is killed gives a little back, and takes nothing.
class RunningTimes {
 public:
  using Saved = SavedValue<engine::OrderedMap<std::string, int>>;

  explicit RunningTimes(const Saved& saved) : saved_(saved) {}

  const engine::OrderedMap<std::string, int>& All() const { return saved_(); }
  int Of(const std::string& key) const;
  void Add(const std::string& key, int seconds);
  void End(const std::string& key);
  // A second less. False when there is nothing left to pass.
  bool Pass(const std::string& key);

 private:
  const Saved& saved_;
};

}  // namespace game

#pragma once

#include <string>

#include "framework/SerializableContainers.h"

namespace game {

// What was paid for things in an event's store that the player doesn't have yet, by the keys of their nodes.
class LiveEventPlot {
 public:
  explicit LiveEventPlot(const std::string& eventSaveKey);

  int GetStoredCurrency(const std::string& nodeKey) const;
  void StoreCurrency(const std::string& nodeKey, int value);
  void Reset();

 private:
  using Payments = framework::SerializableDictionary<std::string, int>;

  void Save() const;

  std::string saveKey_;
  Payments cache_;
};

}  // namespace game

#pragma once

#include <vector>

#include "game/store/people/CustomerNeed.h"

namespace game {

// What a car has come for.
struct CarDeliveryNeeds {
  std::vector<CustomerNeed> deliveryNeeds;

  // Some of what customers may ask for now; nothing as long as there is no such good.
  static CarDeliveryNeeds GenerateRandomCarDeliveryNeeds();
  // The same for one of several trucks.
  static CarDeliveryNeeds GenerateRandomCarDeliveryNeedsV2();

  bool IsCompleted() const;
  float CollectedPart() const;  // of all it wants, from 0 to 1
  int CountMissing(int itemId) const;
  bool Wants(int itemId) const { return CountMissing(itemId) > 0; }
  bool IsAnyCarried() const;   // by the player
  bool IsRestCarried() const;  // all that it still lacks of a good
  // What is paid for all of it.
  int GetValue() const;
  std::string ToText() const;  // "[10]: 1/ 3, [2]: 0/ 4", or "complete"
};

}  // namespace game

#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "game/store/people/CustomerNeed.h"

namespace game {

// What a customer wants. He draws his needs when he comes in, and more of them while he shops, as far as not
// too many others want the same.
class CustomerOrder {
 public:
  std::vector<CustomerNeed> needs;

  // All that somebody wants who likes `countRange` pieces of a good; none when the store has nothing for him.
  bool Draw(const glm::vec2& countRange);
  // By the new logic: one after another, up to a number that is drawn with the first. Where customers want
  // several at once, these are all.
  bool DrawFirst();
  // One more thing; false when there is nothing that he hasn't had.
  bool DrawAnother();
  int ItemTypeNum() const { return randItemTypeNum; }

  bool IsItemCollected(int itemId) const;
  std::vector<int> ItemIds() const;
  void Clear();

  // Customers may look for larger amounts for a while.
  static int ScaleAmount(int amount);

 private:
  std::vector<int> GetAvailableResourceTypes() const;
  void Add(int itemId, int amount);

  int randItemTypeNum = 0;
};

}  // namespace game

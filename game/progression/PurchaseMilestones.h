#pragma once

#include <string>

namespace game {

// What the player gets to know of the game as he buys one node after another: boosts, machines, offers and
// quests come with a certain node, or with the number of those that he has bought.
class PurchaseMilestones {
 public:
  // That node was just bought, and counted. What is offered then follows it (Offers).
  static void Reach(const std::string& key);
};

}  // namespace game

#pragma once

namespace game {

// What the analytics of purchases ask the game, by the names that the first scene gives them.
class PurchaseFacts {
 public:
  // A step of the boot.
  static void Offer();
};

}  // namespace game

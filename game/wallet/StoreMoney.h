#pragma once

namespace game {

// What the customers of the current store pay with: the player's money, or that of the live event whose store
// it is.
class StoreMoney {
 public:
  static int Amount();
  // The item that its bills are in the pool.
  static int BillId();
  // The bars learn of it only from Show: when it has reached the player.
  static void Add(int amount);
  static void Show(int before);
};

}  // namespace game

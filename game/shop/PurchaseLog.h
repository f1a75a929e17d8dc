#pragma once

#include "game/services/IapEvents.h"

namespace game {

// Tells whoever has to know how a purchase for money of this world goes on.
class PurchaseLog {
 public:
  static void Log(const OnIapEvent& event);
};

}  // namespace game

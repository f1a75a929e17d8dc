#pragma once

#include "framework/Singleton.h"

namespace game {

// Hands out what support has given to the player.
class RedeemCreditManager : public framework::Singleton<RedeemCreditManager> {
 public:
  // CheckIfShowPopupEvent follows.
  void CheckRedeem();
};

}  // namespace game

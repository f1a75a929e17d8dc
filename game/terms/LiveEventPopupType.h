#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class LiveEventPopupType {
  PreReg = 0,
  EventPopup = 1,
  Result = 2,
  Leaderboard = 3,
  Tutorial = 4,
  Shop = 5,
  EnergyShop = 6,
};

}  // namespace game

#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class LiveEventIconType {
  Energy_single = 0,
  Energy_pile = 1,
  ThemeCash = 2,
  EventShop = 3,
  ThemeCashBrownBorder = 4,
  ThemeCashNoBorder = 5,
  Access = 6,
  Delivery = 7,
};

}  // namespace game

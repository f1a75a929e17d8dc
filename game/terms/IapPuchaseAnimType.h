#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// How a purchase is celebrated.
enum class IapPuchaseAnimType {
  StarterNoNoAds = 0,
  Starter = 1,
  ResourceNoNoads = 2,
  Resource = 3,
  BattlePass = 4,
  StarterNoNoAdsRvTickets = 5,
  NoAds = 6,
  WelcomePack = 7,
};

}  // namespace game

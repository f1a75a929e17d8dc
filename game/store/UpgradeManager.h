#pragma once

#include "framework/Singleton.h"
#include "game/terms/UpgradeType.h"

namespace game {

// How many times better boosts, hats and outfits make things.
class UpgradeManager : public framework::Singleton<UpgradeManager> {
 public:
  float GetUpgradeMultiplier(UpgradeType /*type*/) const { return 1; }
};

}  // namespace game

#pragma once

#include "game/shop/Product.h"

namespace game {

// What the shop itself sells for money of this world.
class ShopProducts {
 public:
  static constexpr const char* kGems = "gems";
  static constexpr const char* kTickets = "fastpass";
  static constexpr const char* kStarterPack = "starter_pack";
  static constexpr const char* kResourcePack = "resource_pack";
  static constexpr const char* kNoAds = "no_ad";
  static constexpr const char* kEmployeeHat = "live_event_employee_hat";

  // The one that this player is offered; none when there is none.
  static std::optional<Product> StarterPack();
  static std::optional<Product> ResourcePack();
  static std::optional<Product> NoAds();
};

}  // namespace game

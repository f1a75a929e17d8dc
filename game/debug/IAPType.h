#pragma once

namespace game {

// What can be granted as if it had been paid for.
enum class IAPType {
  StarterPack = 0,
  ResourcePack = 1,
  Gem1 = 2,
  Gem2 = 3,
  Gem3 = 4,
  Gem4 = 5,
  EmployeeOfMonthReward = 6,
  RvTicket1 = 7,
  RvTicket2 = 8,
  Rvticket3 = 9,
  NoAds = 10,
};

}  // namespace game

#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/base/Object.h"

namespace game {
struct OnCustomerPayEvent;
}  // namespace game

namespace app {

// What rewards in cash are worth to a player: for how many minutes the store would have to sell to bring as
// much.
class RewardWorth : public engine::Object {
 public:
  struct Source {
    const char* name;
    int (*amount)();  // that the player would be given now; 0 where there is none
  };
  static std::span<const Source> Sources();
  static constexpr size_t kMostSources = 16;
  struct Look {
    double soldInAMinute;
    std::array<double, kMostSources> minutes;  // that each source is worth
  };

  RewardWorth();

  // By what customers and drivers have paid in the last minutes.
  Look Now() const;

 private:
  struct Sale {
    double time;
    int money;
  };
  void OnPay(game::OnCustomerPayEvent& event);
  void OnCarLoaded();

  std::vector<Sale> sales_;
};

}  // namespace app

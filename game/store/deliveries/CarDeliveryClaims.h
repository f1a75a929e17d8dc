#pragma once

#include <string>

#include "game/services/Localytics.h"

namespace game {

class CarDeliveryManager;

// The ways to claim what a car pays once its order is complete: as it is, or three times as much for a
// ticket, gems or a video. While something is missing, the popup lets the player press again.
class CarDeliveryClaims {
 public:
  explicit CarDeliveryClaims(CarDeliveryManager& cars) : cars_(cars) {}

  bool Collect(int payment);  // false while something is missing
  void CollectForTicket(int payment, int place);
  void CollectForGems(int payment, int place);
  void CollectForVideo(int payment, int place);

  static void LogIncome(IAPLoggingState state, int amount, const std::string& error = {});

 private:
  // Whether the order is complete and he has enough; it takes nothing yet.
  bool CanSpend(CurrencyType currency, int cost, int owned, int payment, int place);
  bool CheckIfCompleted(int place);

  CarDeliveryManager& cars_;
};

}  // namespace game

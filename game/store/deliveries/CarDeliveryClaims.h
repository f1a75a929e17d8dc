#pragma once

#include <string>

#include "game/wallet/Purchase.h"

namespace game {

class CarDeliveryManager;

// The ways to claim what a car pays once its order is complete: as it is, or three times as much for a
// ticket, gems or a video. While something is missing, the popup lets the player press again.
class CarDeliveryClaims {
 public:
  explicit CarDeliveryClaims(CarDeliveryManager& cars) : cars_(cars) {}

  bool Collect(int payment);  // false while something is missing
  void CollectForTicket(int payment, int place);
  void CollectForGems(int payment, int place, int gems);
  void CollectForVideo(int payment, int place);

  static void LogIncome(IAPLoggingState state, int amount, const std::string& error = {});

 private:
  void CollectFor(Purchase purchase, int payment, int place);
  bool CheckIfCompleted(int place);
  void OfferAnew();

  CarDeliveryManager& cars_;
};

}  // namespace game

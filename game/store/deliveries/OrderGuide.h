#pragma once

#include <memory>

#include "engine/scene/FrameTask.h"

namespace game {

class CarDeliveryManager;
struct CarDelivery;

// Shows the player how a car gets what it wants: an arrow leads him to the goods, and with them to the car.
class OrderGuide {
 public:
  explicit OrderGuide(CarDeliveryManager& cars) : cars_(cars) {}

  // Lets him see what orders are about, once in every store: he is shown the first car, then its order,
  // unless he walks on, and he is led until that is filled.
  void Introduce(const std::shared_ptr<CarDelivery>& car);
  // He has asked for it, and is led at once. Who goes on with something else is left alone.
  void Lead(const std::shared_ptr<CarDelivery>& car);
  // It has all that it wanted: he isn't sent for more of that.
  static void Forget(const CarDelivery& car);

 private:
  engine::FrameTask ShowAndLead(std::shared_ptr<CarDelivery> car);
  engine::FrameTask Show(std::shared_ptr<CarDelivery> car);
  engine::FrameTask UntilItMayBeShown() const;
  static engine::FrameTask RideTo(std::shared_ptr<CarDelivery> car);
  engine::FrameTask ShowToWhoeverStays(std::shared_ptr<CarDelivery> car);
  engine::FrameTask LeadForAWhile(std::shared_ptr<CarDelivery> car) const;
  static engine::FrameTask LetRead(std::shared_ptr<CarDelivery> car);
  static void FoldAway(const CarDelivery& car);
  bool IsComing(const CarDelivery& car) const;
  bool IsWaitingForGoods(const CarDelivery& car) const;
  static bool IsTimeEnough(const CarDelivery& car);
  static void Point(const CarDelivery& car, bool isAsked);

  CarDeliveryManager& cars_;
  bool hasAsked_ = false;       // and knows what orders are
  engine::TaskHandle search_;   // for what he has asked for
  engine::TaskHandle reading_;  // of the order
};

}  // namespace game

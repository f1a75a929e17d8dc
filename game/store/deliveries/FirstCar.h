#pragma once

#include <memory>

#include "engine/scene/FrameTask.h"

namespace game {

class CarDeliveryManager;
struct CarDelivery;

// Lets the player see what orders are about, once in every store: the first car drives to its place before
// his eyes, its order lies open until it can be read, and he is led to what it wants and back.
class FirstCar {
 public:
  explicit FirstCar(CarDeliveryManager& cars) : cars_(cars) {}

  // Does so when this one is the first.
  void Introduce(const std::shared_ptr<CarDelivery>& car) const;

 private:
  engine::FrameTask ShowAndLead(std::shared_ptr<CarDelivery> car) const;
  bool IsComing(const CarDelivery& car) const;
  bool IsWaitingForGoods(const CarDelivery& car) const;
  void Lead(const CarDelivery& car) const;

  CarDeliveryManager& cars_;
};

}  // namespace game

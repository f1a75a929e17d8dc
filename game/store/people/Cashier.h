#pragma once

#include "game/store/people/WorkerController.h"

namespace game {

class CashRegister;
class FoodCounter;

// Serves the customers at a register. He takes the nearest that has no cashier, or waits until there is one.
class Cashier : public WorkerController {
 public:
  void Init(const glm::vec3& startPosition) override;

 protected:
  // False when there is nothing to take.
  virtual bool TakeStation();
  virtual glm::vec3 GetTargetPos() const;  // where he stands
  virtual glm::quat GetTargetRotation() const;
  virtual void BeginToServe();

  ActionState GetNextStateAfterMovingToStartPosition() override;
  void Stand() override;

 private:
  // He serves as well from beside the player, who may bring goods where he stands, and comes back after him.
  engine::FrameTask MakeRoom(bool isAside);

  engine::Ref<CashRegister> targetRegister;
};

// The same at the counter of a restaurant.
class CashierInRestaurant : public Cashier {
 protected:
  bool TakeStation() override;
  glm::vec3 GetTargetPos() const override;
  glm::quat GetTargetRotation() const override;
  void BeginToServe() override;

 private:
  engine::Ref<FoodCounter> targetFoodCounter;
};

}  // namespace game

#pragma once

#include "game/store/stations/FoodCounter.h"

namespace game {

class DriveThruWorker;

// A counter for customers in cars. Its worker restocks it himself when there is nobody whom he could serve.
class DriveThru : public FoodCounter {
 public:
  engine::Ref<DriveThruWorker> driveThruWorker;

  void Init() override;

  bool IsForCars() const override { return true; }
  bool IsStockedByPlayer() const override { return false; }

  void OnWorkerFinishHandling() override;
  void OnCashierIn() override;
  void OnCashierOut() { IsCashierIn = false; }

  void OnCreated() override;

 protected:
  const std::vector<int>& GetAskedTypes() const override;
  void CheckIfCashierOut() override;
  void OnCustomerIn(CustomerController& customer) override;
};

}  // namespace game

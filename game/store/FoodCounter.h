#pragma once

#include "game/store/ResourceProcessor.h"

namespace game {

class CustomerController;

// Where the customers of a restaurant are served.
class FoodCounter : public ResourceProcessor {
 public:
  bool IsCashierSet = false;
  int PredictCustomerNum = 0;  // who have chosen it and not yet left; they count themselves in

  std::vector<int> ConsumeTypes() const { return {}; }

  // Reserves room for one that is about to come, and says where.
  engine::SceneObject* ReturnFreeItemSlotPlace(int /*itemId*/) { return nullptr; }
  void AddItem(int /*itemId*/, engine::SceneObject& /*item*/) {}
  void OnWorkerFinishHandling() {}
  virtual void OnCashierIn() {}

  // ---- customers
  bool IsCustomerFull() const { return false; }
  // He has come to the entry point, and goes on to his place in the queue.
  void AddMovingCustomer(engine::Ref<CustomerController> /*customer*/) {}
  void CustomerArrive(const engine::Ref<CustomerController>& /*customer*/) {}
};

}  // namespace game

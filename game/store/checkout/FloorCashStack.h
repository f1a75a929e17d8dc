#pragma once

#include "game/store/checkout/MoneyGroup.h"

namespace game {

// The cash that lies on the floor of a new part of the store. It is gone for good once it was taken.
class FloorCashStack : public MoneyGroup {
 public:
  static auto Fields() { return MoneyGroup::Fields() + engine::NoFields<FloorCashStack>(); }

  void SetMoneyOnFloor(int totalMoney);
  void SaveProgress();

  int CustomerNum() const override { return 0; }
  std::string ItemName() const override { return "cash"; }
  void TakeMoneyFromStack(int moneyAmount) override;

  void OnStart() override;

 private:
  int cashAmount = 0;
  bool isGoing_ = false;
};

}  // namespace game

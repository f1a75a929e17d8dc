#pragma once

#include "game/store/checkout/MoneyPack.h"

namespace game {

// The table beside the cars. What is paid for their orders lies there until the player fetches it.
class CarDeliveryMoneyTable : public engine::Component {
 public:
  engine::Ref<MoneyPack> _carMoneyStack;
  engine::Ref<engine::SceneObject> workerPoint;  // where one stands to take the money

  static auto Fields() {
    return engine::Fields<&CarDeliveryMoneyTable::_carMoneyStack, &CarDeliveryMoneyTable::workerPoint>();
  }

  MoneyPack* CarMoneyStack() const { return _carMoneyStack.Get(); }
  glm::vec3 WorkerPositon() const { return workerPoint->Position(); }

  // Under which its money is saved, in the store where the player is.
  static std::string Key();

  void HandleDeliveryCompletePayment(int moneyAmount);

  void OnStart() override;

 private:
  static constexpr const char* CAR_DELIVERY_KEY = "CarDelivery";
};

}  // namespace game

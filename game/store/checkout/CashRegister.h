#pragma once

#include "game/store/goods/UnlockObject.h"
#include "game/store/stations/CustomerQueue.h"

namespace engine {
class Visual;
}

namespace game {

class AreaShower;
class CheckoutBox;
class CustomerController;
class CustomerPoint;
class MoneyPack;
class OrderController;

// Where customers pay, one after another, as long as a cashier or the player stands there.
class CashRegister : public UnlockObject {
 public:
  // ---- set in the content
  engine::Ref<CustomerPoint> CustomerPoints;
  float _movementsSpeed = 3;                              // of a box that flies to a customer
  engine::Ref<engine::SceneObject> checkoutBoxTransform;  // where boxes are packed
  engine::Ref<MoneyPack> _moneyPack;
  engine::Ref<engine::SceneObject> workerPoint;  // where a cashier stands, turned as he shall look
  engine::Ref<engine::SceneObject> playerPoint;
  engine::Ref<AreaShower> areaShower;
  engine::Ref<OrderController> orderController;  // starts with the register, where there is one
  engine::Ref<engine::Visual> objRenderer;       // tells whether the register is to be seen

  static engine::FieldList<CashRegister> Fields();

  int customerNum = 0;  // who stand in its queue
  bool CashierInRange = false;
  bool IsCashierSet = false;  // one has been sent here

  void Init() override;

  // ---- customers
  glm::vec3 CustomerEntryPoint() const;
  // He has come to the entry point, and goes on to his place in the queue, if there is one.
  void AddCustomer(CustomerController& customer);

  int CountQueue() const { return customerQueue.Num(); }  // also who are on their way to a place in it

  // ---- who serves them
  bool IsServed() const { return CashierInRange || playerInRange; }
  // Nobody else would.
  bool IsPlayerServing() const { return playerInRange && !CashierInRange && customerNum > 0; }
  glm::vec3 WorkerPoint() const;
  glm::quat WorkerRotation() const;
  glm::vec3 PlayerPoint() const;

  int OnTableMoney() const;

  // ---- sales bring an advertisement once enough was earned and enough customers have paid since the last
  static void SetSellMax(int userLevel);
  static void InitnNextInstertitialCondition(int userLevel);
  static void UpdateNextAdCondition();

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  using Customer = engine::Ref<CustomerController>;

  void OnCustomerArrive(const Customer& customer);
  void StartServingCustomer();
  engine::FrameTask CustomerOrderHandling(Customer customer);
  engine::FrameTask Pack(Customer customer);
  engine::FrameTask MoveBoxToCustomerHand(Customer customer);
  void RemoveCustomer();

  void SetPlayerInRange(const engine::Body& visitor, bool isInRange);
  void OnEnterOverWorld();

  bool playerInRange = false;
  bool isEnteringOverworld = false;
  CustomerQueue<CustomerController> customerQueue;
  engine::TaskHandle orderFrameTask;
  engine::Ref<CheckoutBox> box_;  // that is being packed
  bool isBoxComing_ = false;
};

}  // namespace game

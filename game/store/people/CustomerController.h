#pragma once

#include <vector>

#include "game/store/people/CharacterController.h"
#include "game/store/people/CustomerHands.h"
#include "game/store/people/CustomerOrder.h"
#include "game/store/stations/IShelfCustomer.h"
#include "game/terms/CustomerType.h"

namespace game {

class CashRegister;
class CustomerManager;
class CustomerUIView;
class InHandItemsController;
class ResourceProcessor;
class Shelf;

// A customer, from the door through the store and out again: he wants things, takes them from shelves or is
// served at a counter, pays and goes.
class CustomerController : public CharacterController, public IShelfCustomer {
 public:
  // ---- set in the content
  game::CustomerType CustomerType{};
  engine::Ref<engine::SceneObject> boxTransform;  // where he holds the box with what he has bought
  engine::Ref<engine::SceneObject> basketTransform;
  engine::Ref<InHandItemsController> _inHandItemsController;  // what he carries without a basket
  glm::vec3 inHandItemControllerWalkingPos{0, 0, 0.5f};       // that much further from him while he walks
  glm::vec2 needItemRange{1, 3};                              // how many goods somebody in a car wants
  glm::vec2 countItemRange{1, 4};                             // how many pieces of a good

  static engine::FieldList<CustomerController> Fields();

  bool IsInRestaurant = false;  // said by the pool, before Init

  // A new visit begins.
  virtual void Init();
  // It is over, at whatever point it is.
  virtual void ReturnCustomerToPool();
  // For how long he hasn't got anything; from when he came in, to begin with.
  double SecondsWaited() const;

  // ---- in a queue
  void MoveForward(const CustomerPointDetails& place, engine::Callback<> arrived) override;
  void PickUpItemFromProcessor(engine::Callback<bool> callback) override;
  int GetMissingNum(int itemId) const override;
  // The register or the counter has his money.
  void OnPaidMoney();

  // ---- what he wants, and what he has got
  std::vector<CustomerNeed>& CustomerNeedList() { return order.needs; }
  const std::vector<CustomerNeed>& CustomerNeedList() const { return order.needs; }
  std::vector<int> ReturnCustomerNeedsTypeList() const { return order.ItemIds(); }
  // He has got something.
  void OnServed();
  // It flies to him, as one of several. His order counts it already.
  virtual void PickItem(engine::SceneObject& item, int itemId, engine::Callback<> callback = {},
                        int index = 0, int count = 1);
  CustomerHands& Hands() { return hands; }

  // ---- the bubble over his head
  void ShowUIView(bool isShown);
  void UpdateUIView(int itemId, int amount);

  void OnCreated() override;

 protected:
  // False when the store has nothing for him.
  virtual bool GenerateResourceNeeds();
  virtual void CheckIfNeedBasket();
  virtual void FindTargetFoodCounter();
  virtual void CollectItem();
  virtual void Exit();
  virtual void WaitForTarget();
  virtual void LeaveTo(CustomerManager& manager);

  // Goes on with whatever follows from what he has just done, in the next frame.
  void StateTransition();
  void ShowAllNeeds();

  CustomerOrder order;
  CustomerHands hands{*this};
  engine::Ref<ResourceProcessor> currentProcessor;  // the shelf or the counter that he has chosen
  engine::Ref<CustomerUIView> customerUIView;

 private:
  using Items = std::vector<engine::SceneObject*>;

  enum class ActionState {
    FindTargetShelf,
    CollectItem,
    MoveToRegister,
    Exit,
    FindTargetFoodCounter,
    WaitForTarget,
    Eat,
  };

  void OnViewArrived(CustomerUIView& view);
  void StartShopping();

  void DoAction();
  ActionState ChooseNextState();
  ActionState NextStateAfterCollectItem();

  void FindTargetShelf();
  Shelf* FindShelfOf(const CustomerNeed& need) const;
  Shelf* FindShelfOfCurrentNeed();
  Shelf* FindFullestShelf();
  void ShowNeed(const CustomerNeed& need);
  void ShowNeedInLine(size_t index);
  bool ShowsAllNeeds() const;
  bool WantsSeveralAtOnce() const;

  void JoinQueue();
  void ArriveAtProcessor();
  void Stand();
  void SitDown(const CustomerPointDetails* seat);
  engine::FrameTask Eat();
  bool IsEating() const;
  void TakeItems(const Items& items, const engine::Callback<bool>& callback);
  void MoveToRegister();
  void JoinQueueAtRegister();
  void SendBoughtItemsEvent() const;

  ActionState currentState = ActionState::FindTargetShelf;
  engine::TaskHandle nextStep_;
  size_t currentNeed_ = 0;  // which of his needs he is after
  int collectedTypeNum = 0;
  engine::Ref<CashRegister> selectedRegister;
  const CustomerPointDetails* seat_ = nullptr;  // on which he sits; only compared
  int visit_ = 0;
  double lastServed_ = 0;
};

}  // namespace game

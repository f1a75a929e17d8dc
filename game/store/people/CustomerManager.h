#pragma once

#include <map>
#include <vector>

#include "game/stage/ManagerBase.h"
#include "game/terms/CustomerType.h"

namespace game {

class CustomerController;

// Sends customers into the store, and doesn't let it get too full: it counts who is there, and how many want
// each good.
class CustomerManager : public ManagerBase<CustomerManager> {
 public:
  bool isInRestaurant = false;  // they are served at counters instead of taking things from shelves
  int kindsAtOnce = 1;          // from two on, they come for so many goods and no more

  static auto Fields() {
    return ManagerBase::Fields() +
           engine::Fields<&CustomerManager::isInRestaurant, &CustomerManager::kindsAtOnce>();
  }

  void Init() override;

  // ---- the configuration, as it was when the store was entered
  bool EnableCheckoutBox() const { return enableCheckoutBox_; }
  bool EnableShowAllCustomerNeedsUI() const { return enableShowAllCustomerNeedsUI_; }
  bool EnableCustomerBasket() const { return enableCustomerBasket_; }
  int MinItemsToUseBasket() const { return minItemsToUseBasket_; }  // up to so many, none is taken
  static constexpr float StopPickNextItemChance = 0.25f;

  // ---- where they come from and go to
  void AddCustomerSpawnPoint(engine::SceneObject& point) { customerCreatePosition.push_back(&point); }
  void AddCustomerExitPoint(engine::SceneObject& point) { customerExitPosition.push_back(&point); }
  void SetDrivingCustomerSpawnPoint(engine::SceneObject& point) { drivingCustomerSpawnPosition = &point; }
  void SetDrivingCustomerExitPoint(engine::SceneObject& point) { drivingCustomerExitPosition = &point; }
  glm::vec3 DrivingCustomerExitPosition() const;
  glm::vec3 ReturnNearestExitPosition(const CustomerController& customer) const;
  void ReturnCustomerToPool(CustomerController& customer, CustomerType type);
  void ReturnDrivingCustomerToPool(CustomerController& customer, CustomerType type);

  // ---- how many want a good
  void AddCustomerNumOfType(int itemId);
  void ReduceCustomerNumOfType(int itemId);
  bool IsTypeAvailable(int itemId) const;

  // Nobody more can come in on foot.
  bool isCustomerPointsFull() const;

  void StartSpawningCustomer();
  void StartSpawningDrivingCustomers();

  void OnCreated() override;

 private:
  using Points = std::vector<engine::Ref<engine::SceneObject>>;

  void ReadLimits();
  void StopSpawning();
  engine::FrameTask C_CreateCustomer();
  engine::FrameTask C_CreateDrivingCustomer();
  bool HasRoomForCustomer() const;
  bool HasRoomForDrivingCustomer() const;
  void FetchCustomerFromPool();
  void FetchDrivingCustomerFromPool();

  bool enableCheckoutBox_ = false;
  bool enableShowAllCustomerNeedsUI_ = false;
  bool enableCustomerBasket_ = false;
  int minItemsToUseBasket_ = 3;

  Points customerCreatePosition;
  Points customerExitPosition;
  engine::Ref<engine::SceneObject> drivingCustomerSpawnPosition;
  engine::Ref<engine::SceneObject> drivingCustomerExitPosition;
  std::map<int, int> customerNumOfEachType;
  int currentCustomerNum = 0;  // with those whom the pool hasn't brought yet
  int currentDrivingCustomerNum = 0;
  int boothLimit = 4;  // most customers that want the same good, or that a counter has on average
  float minSpawnFrequency = 5;
  float maxSpawnFrequency = 20;
  engine::TaskHandle customerSpawnFrameTask;
  engine::TaskHandle drivingSpawnFrameTask;
};

}  // namespace game

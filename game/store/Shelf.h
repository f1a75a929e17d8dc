#pragma once

#include <deque>

#include "game/store/ResourceProcessor.h"

namespace game {

class CustomerController;
class ProduceCapacityUi;
class RvOverstockboostUIController;

// Offers one good to customers, who queue before it and are served one after another. Carriers stock it.
class Shelf : public ResourceProcessor {
 public:
  engine::Ref<ProduceCapacityUi> shelfUi;
  engine::Ref<RvOverstockboostUIController> rvOverstockboostUIController;  // offers to fill it for a video
  engine::Ref<engine::SceneObject> rvOverstockBoostActivatedObj;           // seen while it never empties

  static engine::FieldList<Shelf> Fields();

  int PredictCustomerNum = 0;  // who have chosen it and not yet left; customers raise it

  void Init() override;

  // ---- goods
  int PredictProducedNum() const { return predictProducedNum_; }  // with those on their way
  int GetAvailableConsumeItemNum() const override { return maxProduceNum - PredictProducedNum(); }
  using ResourceProcessor::GetAvailableConsumeItemNum;
  bool IsFullConsumed() const override;
  // Reserves room for one that is about to come, and says where; none when there is no room.
  engine::SceneObject* ReturnFreeItemSlotPlace();
  void AddConsumeObject(const engine::Ref<engine::SceneObject>& item);
  // Something has come: serves whoever waits for it.
  void OnWorkerFinishHandling();
  void ReturnProducedObjectList(int requestNum, const ItemsCallback& callback) override;
  void FillFullProducedItem() override;
  // The boost has arrived: from now on it doesn't empty, until the boost ends.
  void ActivateInfiniteSupply();

  // ---- customers
  glm::vec3 CustomerEntryPoint() const;
  bool IsCustomerFull() const;
  void AddCustomer(CustomerController& customer);
  // He stands at his place in the queue.
  void CustomerArrive(CustomerController& customer);
  void CustomerMoveForward();

  // ---- how much it needs somebody to bring goods
  int AutoplayPriority() const { return GetAvailableConsumeItemNum() + PredictCustomerNum; }
  float GetLowStockWeight() const { return static_cast<float>(GetAvailableConsumeItemNum()); }
  float GetUnfulfilledCustomerDemandWeight() const;
  float ComputeHRStallTaskWeight(float baseWeight) const;

  void PlayAreaAnim(bool isPlay) override;
  void OnPlayerIn() override;
  void OnPlayerOut() override;
  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

 protected:
  void SetMaxNum() override;
  void SaveTotalCurrentProducedObjects() override;
  void LoadLastProducedObjects() override;
  void OnReturnProducedObjects(int numDiff) override;
  bool IsHandleWorkerConditionMet(bool isWorkerDelivering) const override;
  void OnEnterOverworld() override;

 private:
  int predictProducedNum_ = 0;
  bool isOverstockBoostAnim = false;  // the boost was bought, and its worker is on his way
  bool isInfiniteSupply = false;
};

}  // namespace game

#pragma once

#include "game/store/stations/CustomerQueue.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

class IShelfCustomer;
class ProduceCapacityUi;
class RvOverstockboostUIController;
struct OnRvOverstockActivated;
struct OnRvOverstockEnd;

// Offers one good to customers, who queue before it and are served one after another. Carriers stock it.
class Shelf : public ResourceProcessor {
 public:
  engine::Ref<ProduceCapacityUi> shelfUi;
  engine::Ref<RvOverstockboostUIController> rvOverstockboostUIController;  // offers the overstock boost
  engine::Ref<engine::SceneObject> rvOverstockBoostActivatedObj;           // seen while it runs

  static engine::FieldList<Shelf> Fields();

  int PredictCustomerNum = 0;  // who have chosen it and not yet left; they count themselves in

  void Init() override;

  // ---- goods
  // With those on their way. While it doesn't empty it is full, whatever lies on it.
  int PredictProducedNum() const { return isInfiniteSupply ? maxProduceNum : producedObjects.PredictNum(); }
  int NumToSave() const override { return PredictProducedNum(); }
  int GetAvailableConsumeItemNum() const override { return maxProduceNum - PredictProducedNum(); }
  int GetAvailableConsumeItemNum(int itemId) const override {
    return itemId == ProduceItemId ? GetAvailableConsumeItemNum() : 0;
  }
  bool IsFullConsumed() const override;
  // Reserves room for one that is about to come, and says where; none when there is no room.
  engine::SceneObject* ReturnFreeItemSlotPlace();
  void AddConsumeObject(engine::SceneObject& item);
  void Receive(ResourceProcesserHandler& hands, int itemId) override;
  bool IsWorthStaying() const override { return true; }
  // Goods have come: serves whoever waits for them.
  void OnWorkerFinishHandling() { ServeCustomer(); }
  void ReturnProducedObjectList(int requestNum, const ItemsCallback& callback) override;
  void FillFullProducedItem() override;
  // The overstock boost has arrived: until it ends, the shelf doesn't empty.
  void ActivateInfiniteSupply();

  // ---- customers
  glm::vec3 CustomerEntryPoint() const;
  bool IsCustomerFull() const;
  // He has come to the entry point, and goes on to his place in the queue.
  void AddCustomer(engine::Ref<IShelfCustomer> customer) { customerQueue.Join(std::move(customer)); }
  void CustomerArrive(const engine::Ref<IShelfCustomer>& customer);

  // ---- how much it needs that somebody brings goods
  int AutoplayPriority() const { return GetAvailableConsumeItemNum() + PredictCustomerNum; }
  float GetLowStockWeight() const { return static_cast<float>(GetAvailableConsumeItemNum()); }
  float GetUnfulfilledCustomerDemandWeight() const;
  float ComputeHRStallTaskWeight(float baseWeight) const;

  void PlayAreaAnim(bool isPlay) override;
  void OnCreated() override;
  void OnStart() override;

 protected:
  void SetMaxNum() override;
  void OnReturnProducedObjects(int numDiff) override;
  bool IsHandleWorkerConditionMet(bool /*isWorkerDelivering*/) const override { return !IsFullConsumed(); }
  void OnPlayerIn() override;
  void OnPlayerOut() override;
  void OnEnterOverworld() override;

 private:
  void ServeCustomer();
  void OnCustomerServed(bool isFulfilled);
  void RemoveCustomer();
  void ShowItemNum();
  void LogOverLimit(std::string_view what) const;

  void CheckIfShowOverstockBoostUI();
  void OnOverstockActivated(OnRvOverstockActivated& event);
  void OnOverstockEnd(OnRvOverstockEnd& event);
  void SetInfiniteSupply(bool isInfinite);

  CustomerQueue<IShelfCustomer> customerQueue;
  bool isHandlingCustomer = false;
  bool isOverstockBoostAnim = false;  // the boost was bought, and its worker is on his way
  bool isInfiniteSupply = false;
};

}  // namespace game

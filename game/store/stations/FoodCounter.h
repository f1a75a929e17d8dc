#pragma once

#include "engine/base/OrderedMap.h"
#include "game/store/goods/ConsumeObjectList.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/stations/CustomerQueue.h"
#include "game/store/stations/ResourceProcessor.h"

namespace engine {
class Visual;
}

namespace game {

class CustomerController;
class MoneyPack;
class ProcessorArea;

// Where the customers of a restaurant are served, one after another, as long as somebody stands behind it. It
// holds several goods, which carriers bring, and has its own table for the money.
class FoodCounter : public ResourceProcessor {
 public:
  // ---- set in the content
  std::vector<ConsumeObjectList> consumeObjectLists;  // the goods that it holds
  std::vector<engine::Ref<ItemArea>> consumeAreas;    // where each is brought
  engine::Ref<ProcessorArea> processorArea;           // around all of them
  engine::Ref<MoneyPack> moneyPack;
  engine::Ref<engine::Visual> objRenderer;  // tells whether it is to be seen

  static engine::FieldList<FoodCounter> Fields();

  bool IsCashierSet = false;   // somebody has been sent here
  bool IsCashierIn = false;    // and serves
  int PredictCustomerNum = 0;  // who have chosen it and not yet left; they count themselves in

  void Init() override;

  // ---- goods
  std::vector<int> ConsumeTypes() const;
  int GetItemNum(int itemId) const;
  using ResourceProcessor::NumToSave;
  // With those on their way, and those that the first customer has and hasn't paid for yet.
  int NumToSave(int itemId) const;
  // What the save calls that number.
  static std::string SavedName(const std::string& key, int itemId);
  std::vector<int> ResourceTypesLackOf() const;               // of which it has none
  int GetAvailableConsumeItemNum(int itemId) const override;  // with those on their way
  using ResourceProcessor::GetAvailableConsumeItemNum;
  bool IsItemFullConsumed(int itemId) const { return GetAvailableConsumeItemNum(itemId) <= 0; }
  bool IsFullConsumed() const override;
  // Reserves room for one that is about to come, and says where.
  engine::SceneObject* ReturnFreeItemSlotPlace(int itemId);
  void AddItem(int itemId, engine::SceneObject& item);
  void Receive(ResourceProcesserHandler& hands, int itemId) override;
  engine::SceneObject& PlaceFor(int itemId) const override;
  void FillFullProducedItem() override;
  // Only customers get something here.
  void ReturnProducedObjectList(int /*requestNum*/, const ItemsCallback& callback) override { callback({}); }

  // ---- workers
  bool IsWorthStaying() const override { return true; }
  glm::vec3 GetWorkerPoint(int itemId) const override;
  void SetIsWorkerHandling(bool isHandling, int itemId) override;
  bool IsWorkerHandling(int itemId) const override;
  // What it has least of, among what customers ask for and somebody could bring now; -1 when there is nothing
  // to bring.
  int GetLeastItemTypeWithAvailableProducer() const;
  virtual void OnWorkerFinishHandling() { CheckIfStartServeCustomer(); }

  // ---- who serves
  virtual void OnCashierIn();
  // Nobody else would, and there is something to hand over.
  bool IsPlayerServing() const;

  // ---- customers
  virtual bool IsForCars() const { return false; }
  bool IsCustomerFull() const;
  // All that the first one asks for is there.
  bool isFirstCustomerSatisfiable() const;
  // The first one gets none of it, so that those behind him wait, too.
  bool HasRunOutOf(int itemId) const;
  // He has come to the entry point, and goes on to his place in the queue.
  void AddMovingCustomer(engine::Ref<CustomerController> customer) {
    customerQueue.Join(std::move(customer));
  }
  void CustomerArrive(const engine::Ref<CustomerController>& customer);

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 protected:
  // What its customers may ask for.
  virtual const std::vector<int>& GetAskedTypes() const;
  // The cashier has nothing more to give to the first customer.
  virtual void CheckIfCashierOut() {}
  virtual void OnCustomerIn(CustomerController& customer);
  void CheckIfStartServeCustomer();
  void OnPlayerIn() override;
  void OnPlayerOut() override;
  void ReturnProducedObjectsToPool() override;

  CustomerQueue<CustomerController> customerQueue;

 private:
  using Customer = engine::Ref<CustomerController>;

  struct ItemData {
    ItemStock items;
    int UnpaidItemNum = 0;
    bool isWorkerHandling = false;
  };

  int ReadItemNum(int itemId) const;
  void SaveItemNum(int itemId) const;
  // The goods leave the save in the write that brings the money.
  void SavePayment();
  bool HasSomethingFor(CustomerController& customer) const;
  engine::FrameTask C_HandleCustomerOrder(Customer customer);
  void HandOver(const Customer& customer, size_t need);
  static void Give(engine::SceneObject& item, int itemId, const Customer& customer, size_t need);
  void TakePayment(CustomerController& customer);
  void RemoveCustomer();

  engine::OrderedMap<int, ItemData> itemDataDict;
  ItemAreaDict consumeAreaDict;
  bool IsPlayerIn = false;
  engine::TaskHandle orderFrameTask;
  int comingItemNum_ = 0;  // that the pool has yet to bring for the customer
};

}  // namespace game

#pragma once

#include "game/store/ResourceProcessor.h"
#include "game/terms/FoodProcessorType.h"

namespace game {

class ConsumeUIRequirements;
class ProduceCapacityUi;
class ProduceItemAnimHandler;

// Makes one good out of others: a machine, or an animal that is fed.
class FoodProcessor : public ResourceProcessor {
 public:
  std::vector<ConsumeObjectList> consumeObjectLists;  // what it needs, one of each for every product
  game::FoodProcessorType foodProcessorType{};
  engine::Ref<ConsumeUIRequirements> consumeUiRequirements;
  engine::Ref<ProduceCapacityUi> produceCapacityUi;
  std::vector<engine::Ref<ItemArea>> itemAreas;  // one for each good it needs, one for its product
  int UnlockItemId = -1;                         // what customers may ask for once it is there
  engine::Ref<ProduceItemAnimHandler> produceItemAnimHandler;

  static engine::FieldList<FoodProcessor> Fields();

  void Init() override;
  game::FoodProcessorType FoodProcessorType() const { return foodProcessorType; }

  // ---- its product
  int PredictItemNum() const { return ProducedItemNum(); }
  bool IsFullProduced() const override { return PredictItemNum() == maxProduceNum; }
  void FillFullProducedItem() override;
  // A new level of its capacity.
  void RefreshStackValue(int upgradeValue);

  // ---- what it needs
  bool IsConsumeType(int itemId) const;
  std::vector<int> GetConsumeTypes() const;
  int GetConsumedItemNum(int itemId) const;  // with those on their way
  int GetAvailableConsumeItemNum(int itemId) const override;
  using ResourceProcessor::GetAvailableConsumeItemNum;
  bool IsItemFullConsumed(int itemId) const;
  bool IsFullConsumed() const override;
  // Reserves room for one that is about to come, and says where.
  engine::SceneObject* ReturnFreeItemSlotPlace(int itemId);
  void AddConsumeObject(int itemId, const engine::Ref<engine::SceneObject>& item);

  // ---- workers
  glm::vec3 GetWorkerPoint(int itemId) const override;
  void SetIsWorkerHandling(bool isHandling, int itemId) override;
  bool IsWorkerHandling(int itemId) const override;
  bool IsAllConsumeTypeHandling() const;
  // What it has least of, among what somebody could bring now; -1 when there is nothing to bring.
  int GetLeastConsumeTypeWithAvailableProducer() const;

  // ---- how much it needs somebody to bring goods
  int GetLowInputWeight(int itemId) const { return GetAvailableConsumeItemNum(itemId); }
  float GetStallWeightForProduct(float baseWeight) const;
  float ComputeHRProductionInputTaskWeight(int itemId, float baseWeight) const;

  void PlayResourceUiAnim(int itemId, bool isPlay) override;
  // Its item areas start and end the player's trade.
  void OnPlayerIn() override {}
  void OnPlayerOut() override {}
  void OnCreated() override;

 protected:
  void SetMaxNum() override { maxProduceNum = stackValue; }
  void StartProduce() override;
  void OnReturnProducedObjects(int numDiff) override;
  bool IsHandleWorkerConditionMet(bool isWorkerDelivering) const override;
  void OnEnterOverworld() override;
};

}  // namespace game

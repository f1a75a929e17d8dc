#pragma once

#include "engine/base/OrderedMap.h"
#include "game/store/goods/ConsumeObjectList.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/terms/FoodProcessorType.h"

namespace game {

class ConsumeUIRequirements;
class ProduceCapacityUi;
class ProduceItemAnimHandler;

// Makes one good out of others: a machine, or an animal that is fed.
class FoodProcessor : public ResourceProcessor {
 public:
  std::vector<ConsumeObjectList> consumeObjectLists;  // what it needs: one of each for every product
  game::FoodProcessorType foodProcessorType{};
  engine::Ref<ConsumeUIRequirements> consumeUiRequirements;  // it doesn't start without
  engine::Ref<ProduceCapacityUi> produceCapacityUi;
  std::vector<engine::Ref<ItemArea>> itemAreas;  // one for each good that it needs, one for its product
  int UnlockItemId = -1;                         // what customers may ask for once it is there
  engine::Ref<ProduceItemAnimHandler> produceItemAnimHandler;

  static engine::FieldList<FoodProcessor> Fields();

  void Init() override;
  game::FoodProcessorType FoodProcessorType() const { return foodProcessorType; }

  // ---- its product
  bool CanProduce() const { return HasAllInputs() && !IsFullProduced(); }
  bool IsAtWork() const { return static_cast<bool>(autoProduceFrameTask); }
  int PredictItemNum() const { return ProducedItemNum(); }
  bool HandsOut(int itemId) const override { return itemId == ProduceItemId; }
  void FillFullProducedItem() override;
  // The player has bought more room, for its product and for all that it needs.
  void RefreshStackValue(int upgradeValue);

  // ---- what it needs
  bool IsConsumeType(int itemId) const { return outputDataDict.Contains(itemId); }
  std::vector<int> GetConsumeTypes() const;
  int GetConsumedItemNum(int itemId) const;  // with those on their way
  int GetAvailableConsumeItemNum(int itemId) const override;
  using ResourceProcessor::GetAvailableConsumeItemNum;
  bool IsItemFullConsumed(int itemId) const { return GetAvailableConsumeItemNum(itemId) <= 0; }
  bool IsFullConsumed() const override;
  // Reserves room for one that is about to come, and says where.
  engine::SceneObject* ReturnFreeItemSlotPlace(int itemId);
  void AddConsumeObject(int itemId, engine::SceneObject& item);
  void Receive(ResourceProcesserHandler& hands, int itemId) override;
  engine::SceneObject& PlaceFor(int itemId) const override;

  // ---- workers
  bool IsWorthStaying() const override { return CanProduce(); }
  glm::vec3 GetWorkerPoint(int itemId) const override;
  void SetIsWorkerHandling(bool isHandling, int itemId) override;
  bool IsWorkerHandling(int itemId) const override;
  bool IsAllConsumeTypeHandling() const;
  // What it has least of, among what somebody could bring now; -1 when there is nothing to bring.
  int GetLeastConsumeTypeWithAvailableProducer() const;

  // ---- how much it needs that somebody brings goods
  int GetLowInputWeight(int itemId) const { return GetAvailableConsumeItemNum(itemId); }
  float GetStallWeightForProduct(float baseWeight) const;
  float ComputeHRProductionInputTaskWeight(int itemId, float baseWeight) const;

  void PlayResourceUiAnim(int itemId, bool isPlay) override;
  void OnCreated() override;

 protected:
  void SetMaxNum() override { maxProduceNum = stackValue; }
  void StartProduce() override;
  void OnReturnProducedObjects(int numDiff) override;
  bool IsHandleWorkerConditionMet(bool isWorkerDelivering) const override;
  // Its item areas begin and end the player's trade.
  void OnPlayerIn() override {}
  void OnPlayerOut() override {}
  void OnEnterOverworld() override;

 private:
  // The state of one of its inputs.
  struct OutputData {
    ItemStock consumeObjects;

    int ItemNum() const { return consumeObjects.Count(); }
    int PredictItemNum() const { return consumeObjects.PredictNum(); }  // with those on their way
  };

  void ReadLevel();
  bool HasAllInputs() const;
  void UpdateFilledStatus();
  engine::FrameTask AutoProduceRoutine();
  void ConsumeInputs();
  void HandleCreateProduceItem();
  void ShowProducedNum();

  engine::OrderedMap<int, OutputData> outputDataDict;
  engine::OrderedMap<int, bool> isWorkerHandlingType;
  ItemAreaDict itemAreaDict;
  engine::TaskHandle autoProduceFrameTask;
  float _produceTimeRequired = 0;
  int playerHandlingConsumeTypeNum = 0;  // areas of its inputs in which the player stands
  bool isFilled_ = false;                // as far as the manager knows
  bool isMaking_ = false;                // what it needs is used up, and the product not there yet
};

}  // namespace game

#pragma once

#include <deque>
#include <glm/vec3.hpp>

#include "engine/base/OrderedMap.h"
#include "engine/motion/Animator.h"
#include "game/store/ItemStock.h"
#include "game/store/ResourceProcessorType.h"
#include "game/store/UnlockObject.h"

namespace game {

class AreaShower;
class CustomerPoint;
struct CustomerPointDetails;
class ItemArea;
class ResourceHandler;

// A station that holds goods. Its kinds say how they come in and what becomes of them; common to all is that
// they lie on slots, are counted and saved under the node's key, are handed out, that the player trades as
// long as he stands in its area, and that workers are served one after another.
class ResourceProcessor : public UnlockObject {
 public:
  // ---- set in the content
  engine::Ref<CustomerPoint> CustomerPoints;
  int ProduceItemId = -1;                        // what it makes, holds or sells
  ItemObjects _producedObjectParent;             // the slots, in the order in which they fill
  engine::Ref<engine::SceneObject> workerPoint;  // where workers stand, turned as they shall look
  engine::Ref<engine::Animator> _animator;       // shows it at work, by the flag "Produce"
  engine::Ref<AreaShower> areaShower;
  int stackValue = 1;           // how much it holds, where upgrades decide that
  float upgradeSpeedValue = 1;  // how fast upgrades have made it

  static engine::FieldList<ResourceProcessor> Fields();

  ResourceProcessorType ProcessorType = ResourceProcessorType::TYPE_NUM;
  int customerNum = 0;              // who have arrived and not yet left
  bool isAvailableForPick = false;  // listed by ProducerManager, which alone changes it

  void Init() override;

  // ---- what it holds
  virtual int ProducedItemNum() const { return producedObjects.Count(); }  // to be taken now
  int MaxProduceNum() const { return maxProduceNum; }
  // Room for more, of its only kind or of one of them.
  virtual int GetAvailableConsumeItemNum() const { return 0; }
  virtual int GetAvailableConsumeItemNum(int /*itemId*/) const { return 0; }
  virtual bool IsFullProduced() const { return ProducedItemNum() >= maxProduceNum; }
  virtual bool IsFullConsumed() const { return true; }
  // Hands out what it has, up to that many, the uppermost first. The callback comes once, inside the call
  // when all of them lie there, else when the pool has brought the others.
  virtual void ReturnProducedObjectList(int requestNum, const ItemsCallback& callback);
  // To the brim, as the debug menu wants it.
  virtual void FillFullProducedItem();

  // ---- workers
  virtual glm::vec3 GetWorkerPoint(int itemId) const;
  glm::quat WorkerRoatation() const;
  void AddWorker(ResourceHandler& worker);
  // The one who was served is done.
  void RemoveWorker();
  // One of them goes, whether he was served or not.
  void RemoveWorker(const ResourceHandler& worker);
  // Whether somebody is on his way for it, so that no second one goes.
  virtual void SetIsWorkerHandling(bool isHandling, int itemId);
  virtual bool IsWorkerHandling(int itemId) const;

  // ---- customers
  // Reserves the next place in the queue; none when all are taken.
  CustomerPointDetails* NextCustomerMovePointDetails() const;

  // ---- the player
  virtual void OnPlayerIn();
  virtual void OnPlayerOut();
  void SetPlayerInitNum();
  virtual void LogInteractWithObject();

  // ---- what is seen
  virtual void PlayAreaAnim(bool isPlay);
  virtual void PlayResourceUiAnim(int /*itemId*/, bool /*isPlay*/) {}
  void PlayProduceAnimation(bool play);

  void OnCreated() override;
  void OnDestroyed() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 protected:
  virtual void SetMaxNum();
  virtual void StartProduce() {}
  virtual void SaveTotalCurrentProducedObjects();
  virtual void LoadLastProducedObjects();
  // The count has changed by that many.
  virtual void OnReturnProducedObjects(int /*numDiff*/) {}
  virtual bool IsHandleWorkerConditionMet(bool /*isWorkerDelivering*/) const { return true; }
  // The store is left, or starts anew.
  virtual void OnEnterOverworld();
  virtual void ReturnProducedObjectsToPool();

  float SpeedMultipler() const { return upgradeSpeedValue * customizeSpeedValue; }
  void InitCollders();

  ItemStock producedObjects;
  std::string keyName;  // of its saved count
  int initItemNum = 0;  // what the player carried when he came
  bool isEnteringOverworld = false;
  int maxProduceNum = 0;

 private:
  void StartHandleWorker();
  engine::FrameTask HandleWorker();

  float customizeSpeedValue = 1;
  std::deque<engine::Ref<ResourceHandler>> workerQueue;
  engine::TaskHandle handleWorkerFrameTask;
  bool isWorkerHandling = false;
};

// One of several goods that a station takes.
struct ConsumeObjectList {
  int ItemId = -1;
  ItemObjects ConsumeObjectTransforms;  // its slots, in the order in which they fill

  static auto Fields() {
    return engine::Fields<&ConsumeObjectList::ItemId, &ConsumeObjectList::ConsumeObjectTransforms>();
  }
};

// The areas of a station by their goods.
class ItemAreaDict {
 public:
  ItemAreaDict() = default;
  ItemAreaDict(const std::vector<engine::Ref<ItemArea>>& areas, ResourceProcessor& station);

  glm::vec3 GetWorkPoint(int itemId, const glm::vec3& defaultPosition) const;

 private:
  engine::OrderedMap<int, engine::Ref<ItemArea>> itemAreaDict;
};

}  // namespace game

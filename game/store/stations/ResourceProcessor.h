#pragma once

#include <deque>

#include "engine/motion/Animator.h"
#include "game/store/goods/ItemStock.h"
#include "game/store/goods/UnlockObject.h"

namespace game {

class AreaShower;
class CustomerPoint;
struct CustomerPointDetails;
class IStationWorker;
class ResourceProcesserHandler;
enum class ResourceProcessorType;

// A station that holds goods. Its kinds say how they come in and what becomes of them; common to all is that
// they lie on slots, are counted and saved under the node's key, and are handed out; that the player trades
// as long as he stands in its area; and that workers are served one after another.
class ResourceProcessor : public UnlockObject {
 public:
  ResourceProcessor();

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

  ResourceProcessorType ProcessorType;  // only the analytics and workers' patience tell kinds apart by it
  int customerNum = 0;                  // who have arrived and not yet left
  bool isAvailableForPick = false;      // listed by ProducerManager, which alone changes it

  void Init() override;

  // ---- what it holds
  virtual int ProducedItemNum() const { return producedObjects.Count(); }  // to be taken now
  int MaxProduceNum() const { return maxProduceNum; }
  // Room for more: of its only good, or of one of them.
  virtual int GetAvailableConsumeItemNum() const { return 0; }
  virtual int GetAvailableConsumeItemNum(int /*itemId*/) const { return 0; }
  // What it begins with when the store starts anew.
  virtual int NumToSave() const { return ProducedItemNum(); }
  virtual bool IsFullProduced() const { return ProducedItemNum() >= maxProduceNum; }
  virtual bool IsFullConsumed() const { return true; }
  // Hands out what it has, up to that many, the uppermost first. The callback comes once: inside the call
  // when all of them lie there, else when the pool has brought the others.
  virtual void ReturnProducedObjectList(int requestNum, const ItemsCallback& callback);
  // To the brim, as the debug menu wants it.
  virtual void FillFullProducedItem();

  // ---- trade: whoever comes gives first, and then takes
  // Takes what it needs out of these hands; `itemId` says which good is meant where there are several.
  virtual void Receive(ResourceProcesserHandler& /*hands*/, int /*itemId*/) {}
  // Whether anybody may take of that good.
  virtual bool HandsOut(int /*itemId*/) const { return false; }
  virtual bool HasGoods() const { return ProducedItemNum() > 0; }
  // The player may bring what it needs, not only its own workers.
  virtual bool IsStockedByPlayer() const { return true; }
  // Where the player brings that good, or takes it: one of its fields, if each good has its own.
  virtual engine::SceneObject& PlaceFor(int /*itemId*/) const { return Owner(); }

  // ---- workers
  // Worth a second round for one who wants more, or has some left.
  virtual bool IsWorthStaying() const { return false; }
  // For a worker who stands at it.
  virtual void Open(bool /*isOpen*/) {}
  virtual glm::vec3 GetWorkerPoint(int itemId) const;
  glm::quat WorkerRoatation() const;
  void AddWorker(engine::Ref<IStationWorker> worker);
  // The one who was served is done.
  void RemoveWorker();
  // That one goes, whether he was served or not.
  void RemoveWorker(const engine::Ref<IStationWorker>& worker);
  // Serves the first one, again if he stayed.
  void StartHandleWorker();
  // Whether somebody is on his way to it, for one of its goods if it has several, so that no second one goes.
  virtual void SetIsWorkerHandling(bool isHandling, int /*itemId*/) { isWorkerHandling = isHandling; }
  virtual bool IsWorkerHandling(int /*itemId*/) const { return isWorkerHandling; }
  // A helper brings such goods there, or the player is about to: another one would come in vain.
  bool IsSeenTo(int itemId) const;
  void PlayProduceAnimation(bool play);

  // ---- customers
  // Reserves the next place in the queue; none when all are taken.
  const CustomerPointDetails* NextCustomerMovePointDetails() const;

  // ---- the player
  // What he carries now, to be compared when he leaves.
  void SetPlayerInitNum();
  // Writes down what he has given or taken since, if he has.
  void CheckIfLogInteract();
  virtual void PlayAreaAnim(bool isPlay);
  virtual void PlayResourceUiAnim(int /*itemId*/, bool /*isPlay*/) {}

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 protected:
  virtual void InitStock();
  virtual void SetMaxNum();
  virtual void LoadLastProducedObjects();
  virtual void StartProduce() {}
  // That many have come, or gone when it is negative.
  virtual void OnReturnProducedObjects(int /*numDiff*/) {}
  virtual bool IsHandleWorkerConditionMet(bool /*isWorkerDelivering*/) const { return true; }
  virtual void OnPlayerIn();
  virtual void OnPlayerOut();
  virtual std::string LoggedName() const { return ItemName; }
  // The store is left, or starts anew.
  virtual void OnEnterOverworld();
  virtual void ReturnProducedObjectsToPool() { producedObjects.Clear(); }

  // Not once the store is being left: then the goods go back to the pool, and the last count holds.
  void SaveTotalCurrentProducedObjects();
  engine::SceneObject* FirstSlot() const;
  int SavedItemNum() const;
  // What one of its goods takes, in seconds.
  float GenerateTime() const;
  // Stations of a store that was built anew hold more.
  static int TimesNodeCapacity(int num);
  float SpeedMultipler() const { return upgradeSpeedValue * customizeSpeedValue; }
  // From now on it hears who comes.
  void InitCollders() { SetAreasEnabled(true); }

  ItemStock producedObjects;
  std::string keyName;  // of its saved count
  bool isEnteringOverworld = false;
  int maxProduceNum = 0;

 private:
  void SetAreasEnabled(bool isEnabled);
  engine::FrameTask HandleWorker();
  void LogInteractWithObject() const;

  int initItemNum = 0;
  float customizeSpeedValue = 1;
  std::deque<engine::Ref<IStationWorker>> workerQueue;
  engine::TaskHandle handleWorkerFrameTask;
  bool isWorkerHandling = false;
};

}  // namespace game

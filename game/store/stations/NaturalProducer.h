#pragma once

#include "game/store/stations/ResourceProcessor.h"

namespace game {

// Grows its goods by itself, one after another, until its slots are full: a plot, a tree, an animal.
class NaturalProducer : public ResourceProcessor {
 public:
  int UnlockItemId = -1;  // what customers may ask for once it is there

  static auto Fields() {
    return ResourceProcessor::Fields() + engine::Fields<&NaturalProducer::UnlockItemId>();
  }

  void Init() override;
  // Instead of Init: everything is ripe already.
  virtual void GrowImmediately();

  int ProducedItemNum() const override { return ripeNum_; }
  // With the one that is still ripening.
  int PredictItemNum() const { return producedObjects.Count(); }
  int NumToSave() const override { return PredictItemNum(); }
  bool IsFullProduced() const override { return PredictItemNum() >= maxProduceNum; }
  bool HandsOut(int /*itemId*/) const override { return true; }
  void FillFullProducedItem() override;
  // How far the next one is, from 0 to 1.
  float GrownPart() const;

  void OnCreated() override;

 protected:
  void InitStock() override;
  void LoadLastProducedObjects() override;
  void StartProduce() override;
  void OnReturnProducedObjects(int numDiff) override;
  bool IsHandleWorkerConditionMet(bool /*isWorkerDelivering*/) const override {
    return ProducedItemNum() > 0;
  }
  void ReturnProducedObjectsToPool() override;

 private:
  void StartWork();
  engine::FrameTask AutoProduceRoutine();
  engine::FrameTask Ripen();

  int ripeNum_ = 0;
  float _produceTimeRequired = 0;
  double growStart_ = 0;
  engine::TaskHandle autoProduceFrameTask;
};

}  // namespace game

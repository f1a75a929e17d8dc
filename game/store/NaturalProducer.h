#pragma once

#include "game/store/ResourceProcessor.h"

namespace game {

// Grows its goods by itself, one after another, until its slots are full: a plot, a tree, an animal.
class NaturalProducer : public ResourceProcessor {
 public:
  int UnlockItemId = -1;  // what customers may ask for once it is there

  static auto Fields() {
    return ResourceProcessor::Fields() + engine::Fields<&NaturalProducer::UnlockItemId>();
  }

  void Init() override;
  // Instead of Init(): begins with everything ripe.
  virtual void GrowImmediately();

  int ProducedItemNum() const override { return ripeNum_; }
  // With those that still grow.
  int PredictItemNum() const { return predictItemNum_; }
  bool IsFullProduced() const override { return PredictItemNum() >= maxProduceNum; }
  void FillFullProducedItem() override;

  void OnCreated() override;

 protected:
  void StartProduce() override;
  void SaveTotalCurrentProducedObjects() override;
  void LoadLastProducedObjects() override;
  void OnReturnProducedObjects(int numDiff) override;
  bool IsHandleWorkerConditionMet(bool isWorkerDelivering) const override;

 private:
  int ripeNum_ = 0;
  int predictItemNum_ = 0;
};

}  // namespace game

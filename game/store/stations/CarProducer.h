#pragma once

#include "engine/scene/HeldAsset.h"
#include "game/store/deliveries/ItemDeliveryManager.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

class ItemDeliveryModelController;

// A bay whose goods come by truck. It makes nothing, and begins empty.
class CarProducer : public ResourceProcessor {
 public:
  int UnlockResourceId = -1;  // what customers may ask for once it is there
  engine::TemplateRef carRef;

  static engine::FieldList<CarProducer> Fields();

  void Init() override;

  // That of its truck; none when the store has none for its good.
  const CarPositionDetails* Way() const { return carPositionDetails; }
  // Its truck still has goods.
  bool CanProduce() const;
  // Nothing is taken while the truck is unloaded.
  bool CanHandleProducer(bool isFreeSlotAvailable) const;
  bool HandsOut(int /*itemId*/) const override { return CanHandleProducer(true); }
  bool IsWorthStaying() const override { return CanProduce(); }
  // The truck has left: the next one comes after a while.
  void StartCarEnterTimer();
  // The truck has come. Its horn calls whoever has waited for it.
  void WelcomeTruck();
  void StartUnloadCarItems();
  void FillFullProducedItem() override;

  void OnCreated() override;

 protected:
  void LoadLastProducedObjects() override {}
  void OnReturnProducedObjects(int numDiff) override;
  bool IsHandleWorkerConditionMet(bool /*isWorkerDelivering*/) const override {
    return CanHandleProducer(true);
  }
  void OnEnterOverworld() override;

 private:
  void PlaceTruck(const engine::Template& truck);
  void SendTruck();
  engine::FrameTask CarEnter();
  engine::FrameTask Unload();

  const CarPositionDetails* carPositionDetails = nullptr;
  engine::Ref<ItemDeliveryModelController> modelController;
  engine::TaskHandle produceFrameTask;
  engine::TaskHandle carEnterFrameTask;
  double quietUntil_ = 0;
};

}  // namespace game

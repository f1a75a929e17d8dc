#pragma once

#include "game/store/goods/ItemStock.h"
#include "game/store/people/CharacterController.h"

namespace game {

class CarProducer;

// A truck. It drives in with goods for its bay, is unloaded, and drives off when it is empty.
class ItemDeliveryModelController : public CharacterController {
 public:
  engine::Ref<engine::SceneObject> itemsParent;  // where its cargo lies
  int loadsAtOnce = 1;                           // of the size that the configuration gives to all trucks

  static engine::FieldList<ItemDeliveryModelController> Fields();

  bool IsFirstTime = true;  // the first one doesn't let the bay wait

  void SetCarProducer(engine::Ref<CarProducer> producer) { carProducer = producer; }
  int ItemCount() const { return static_cast<int>(resourceObjects.size()); }
  bool CanUnloadItem() const { return canUnloadItem_; }  // it stands at the bay

  void CarEnter();
  // What lies uppermost; none when it is empty. It leaves after the last one.
  engine::SceneObject* PopNextItem();
  void CarExit();
  // The store is left: the truck and all it has brought are gone.
  void PutAway();

 private:
  void LoadCargo();

  engine::Ref<CarProducer> carProducer;
  ItemObjects resourceObjects;
  bool canUnloadItem_ = false;
};

}  // namespace game

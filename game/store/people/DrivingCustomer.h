#pragma once

#include "engine/base/Color.h"
#include "game/store/people/CustomerController.h"

namespace game {

// A customer who comes by car, is served at the window of a drive-thru, and drives off.
class DrivingCustomer : public CustomerController {
 public:
  engine::Ref<engine::SceneObject> receiveItemTransform;  // where things fly that he gets
  engine::Ref<engine::SceneObject> uiViewTransform;       // where his bubble is
  std::vector<engine::Color> paints;                      // everybody has one of these cars

  static engine::FieldList<DrivingCustomer> Fields();

  void Init() override;
  void PickItem(engine::SceneObject& item, int itemId, engine::Callback<> callback, int index,
                int count) override;

 protected:
  bool GenerateResourceNeeds() override;
  void CheckIfNeedBasket() override {}
  void FindTargetFoodCounter() override;
  void Exit() override;
  void LeaveTo(CustomerManager& manager) override;
};

}  // namespace game

#pragma once

#include "engine/ui/Label.h"
#include "game/store/stations/ResourceSign.h"

namespace game {

// A line of a truck's order: how many of a good have come, or a mark once all of it has.
class CarDeliveryBtnNeedUi : public engine::Component {
 public:
  engine::Ref<ResourceSign> icon;
  engine::Ref<engine::SceneObject> completeIcon;
  engine::Ref<engine::Label> reqText;

  static auto Fields() {
    return engine::Fields<&CarDeliveryBtnNeedUi::icon, &CarDeliveryBtnNeedUi::completeIcon,
                          &CarDeliveryBtnNeedUi::reqText>();
  }

  void Init(int itemId, int currentAmount, int requireAmount);
  void UpdateAmount(int currentAmount, int requireAmount);
};

}  // namespace game

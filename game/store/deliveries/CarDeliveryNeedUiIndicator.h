#pragma once

#include "engine/ui/Label.h"
#include "game/store/people/CustomerNeedUIBase.h"
#include "game/store/stations/ResourceSign.h"

namespace game {

struct CustomerNeed;

// A line of a car's order: the good, and how many of it have come: "2/6".
class CarDeliveryNeedUiIndicator : public CustomerNeedUIBase {
 public:
  engine::Ref<ResourceSign> resourceImage;
  engine::Ref<engine::Label> textResourceNeed;

  static auto Fields() {
    return CustomerNeedUIBase::Fields() + engine::Fields<&CarDeliveryNeedUiIndicator::resourceImage,
                                                         &CarDeliveryNeedUiIndicator::textResourceNeed>();
  }

  void ShowNeed(const CustomerNeed& need);
  virtual void SetAmount(int amount);
  // Shows nothing any more, and gives the picture back.
  void ResetUI(const engine::Color& textColor) override;
};

}  // namespace game

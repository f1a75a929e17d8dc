#pragma once

#include "game/ui/BaseFunctionPopup.h"

namespace game {

// The order of the car that waits for goods.
class CarDeliveryUIView : public BaseFunctionPopup {
 public:
  void InitUI() {}
  void HidePopup() { Owner().SetActive(false); }
};

}  // namespace game

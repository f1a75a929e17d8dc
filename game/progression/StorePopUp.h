#pragma once

#include "game/terms/MapName.h"
#include "game/ui/BaseFunctionPopup.h"

namespace game {

// What the town's map knows of a store. Stays while the player looks at one store after another.
class StorePopUp : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(MapName /*map*/) { ShowPopUp({}, {}); }
  void HidePopUp() { Owner().SetActive(false); }
};

}  // namespace game

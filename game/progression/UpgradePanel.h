#pragma once

#include "game/ui/BaseFunctionPopup.h"

namespace game {

// Where the player, workers, animals and machines are made better.
class UpgradePanel : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  // Page 0 is for people, 1 for animals, 2 for machines; any other number keeps the page.
  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose, int index);
};

}  // namespace game

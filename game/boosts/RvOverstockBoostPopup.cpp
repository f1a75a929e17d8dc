#include "game/boosts/RvOverstockBoostPopup.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::OpenROverstockBoostPopup(int itemTypeId, Callback onShow, Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<RvOverstockBoostPopup>(PopUpType::OverstockBoost, onClose, [=](RvOverstockBoostPopup& popup) {
    popup.ShowPopup(itemTypeId, onShow, onClose);
  });
}

}  // namespace game

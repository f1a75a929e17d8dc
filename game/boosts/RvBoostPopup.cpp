#include "game/boosts/RvBoostPopup.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::OpenRvBoostPopup(RvBoosterType type, Callback onShow, Callback onClose) {
  Fetch<RvBoostPopup>(PopUpType::RvBoost, onClose,
                      [=](RvBoostPopup& popup) { popup.ShowPopUp(type, onShow, onClose); });
}

}  // namespace game

#include "game/town/NewStorePopup.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::ShowNewStorePopup(MapName map, Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<NewStorePopup>(PopUpType::NewStore, onClose,
                       [=](NewStorePopup& popup) { popup.ShowPopUp(map, {}, onClose); });
}

}  // namespace game

#include "game/gacha/GachaResultScreenPopup.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::ShowGachaScreenResult(GachaBoxType boxType, std::shared_ptr<const GachaData> gachaData,
                                      bool isDuplicate, Callback onShow, Callback onClose, bool isTutorial) {
  Fetch<GachaResultScreenPopup>(PopUpType::GachaResultScreen, onClose, [=](GachaResultScreenPopup& popup) {
    popup.ShowPopUp(boxType, gachaData, isDuplicate, onShow, onClose, isTutorial);
  });
}

}  // namespace game

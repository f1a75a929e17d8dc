#include "game/liveevents/LiveEventResultPopup.h"

#include "engine/scene/Blueprint.h"
#include "game/popups/UIManager.h"

namespace game {

void UIManager::ShowEventResultPopup(const engine::Template& popup, const LiveEventResult& result,
                                     Callback onShow, Callback onClose) {
  popup->Copy(popupLayer.Get())
      .Find<LiveEventResultPopup>()
      ->ShowPopUp(result, std::move(onShow), std::move(onClose));
}

}  // namespace game

#include "game/wardrobe/OutfitStoreInfoPopup.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::OpenOutfitStoreInfoPopup(std::shared_ptr<const CustomizeItemData> item) {
  Fetch<OutfitStoreInfoPopup>(PopUpType::OutfitStoreInfo, {}, [=, this](OutfitStoreInfoPopup& popup) {
    popup.OpenPopup(item, BackButton(false), BackButton(true));
  });
}

}  // namespace game

#pragma once

#include <memory>

#include "game/popups/BaseFunctionPopup.h"

namespace game {

struct CustomizeItemData;

// What the outfit store knows of something to wear.
class OutfitStoreInfoPopup : public BaseFunctionPopup {
 public:
  void OpenPopup(std::shared_ptr<const CustomizeItemData> /*item*/, engine::Callback<> onShow,
                 engine::Callback<> onClose) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game

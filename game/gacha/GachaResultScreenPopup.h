#pragma once

#include <memory>

#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/GachaBoxType.h"

namespace game {

struct GachaData;

// What was in a box.
class GachaResultScreenPopup : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(GachaBoxType /*boxType*/, std::shared_ptr<const GachaData> /*gachaData*/,
                 bool /*isDuplicate*/, engine::Callback<> onShow, engine::Callback<> onClose,
                 bool /*isTutorial*/) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game

#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

enum class MapName : int;

// Another store can be opened.
class NewStorePopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Image> storeIcon;
  engine::Ref<engine::Label> messageText;

  static engine::FieldList<NewStorePopup> Fields();

  using BasePopup::ShowPopUp;
  void ShowPopUp(MapName store, engine::Callback<> onShow, engine::Callback<> onClose);
};

}  // namespace game

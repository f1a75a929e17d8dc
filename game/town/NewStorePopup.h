#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

enum class MapName : int;

// Another store has opened, or one is complete.
class NewStorePopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Image> storeIcon;
  engine::Ref<engine::Label> storeName;
  engine::Ref<engine::Label> messageText;

  static engine::FieldList<NewStorePopup> Fields();

  using BasePopup::ShowPopUp;
  void ShowPopUp(MapName store, engine::Callback<> onShow, engine::Callback<> onClose);
  void ShowComplete(MapName store, engine::Callback<> onClose);

 private:
  void Describe(MapName store, const char* message);
};

}  // namespace game

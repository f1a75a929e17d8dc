#pragma once

#include "engine/ui/InputField.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Deletes all that the game knows of its player, once he has written that he means it.
class DeleteData : public BaseFunctionPopup {
 public:
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::SceneObject> button_gray;
  engine::Ref<engine::SceneObject> button_red;

  static engine::FieldList<DeleteData> Fields();
  static engine::HandlerList Handlers() {
    return BaseFunctionPopup::Handlers() +
           engine::Handlers<&DeleteData::OnTextValueChange, &DeleteData::OnClickConfirmBtn>();
  }

  // On `host`, which has to last until then.
  static void ClearAndQuit(engine::Component& host);

  void OnTextValueChange(const std::string& value);
  void OnClickConfirmBtn();
};

}  // namespace game

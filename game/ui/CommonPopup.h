/*
 * Declares a popup with a title and two places for a message, of which Open fills and shows the
 * one that fits the type.
 */
#pragma once

#include "engine/ui/Label.h"
#include "game/terms/MessageType.h"
#include "game/ui/BaseFunctionPopup.h"

namespace game {

// Says something to the player, or warns him.
class CommonPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> warningText;
  engine::Ref<engine::Label> messageText;
  engine::Ref<engine::SceneObject> warningObj;

  static auto Fields() {
    // The base's fields must be joined in, or they would be missing from this list.
    return BaseFunctionPopup::Fields() +
           engine::Fields<&CommonPopup::titleText, &CommonPopup::warningText, &CommonPopup::messageText,
                          &CommonPopup::warningObj>();
  }

  void Open(const std::string& message, MessageType type, engine::Callback<> onClose);
};

}  // namespace game

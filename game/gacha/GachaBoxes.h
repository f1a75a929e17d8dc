#pragma once

#include "engine/scene/Component.h"

namespace game {

// The card of the boxes. Beside them is the way to the shop that takes the tokens out of them.
class GachaBoxes : public engine::Component {
 public:
  static engine::FieldList<GachaBoxes> Fields() { return {}; }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&GachaBoxes::OnClickNanoTokenShopButton, &GachaBoxes::OnClickGachaInfoButton>();
  }

  void OnClickNanoTokenShopButton();
  void OnClickGachaInfoButton();
};

}  // namespace game

#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/terms/GachaBoxType.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// A box in the shop: its picture, what opens it, and the way to what it can hold.
class GachaBoxCard : public engine::Component {
 public:
  GachaBoxType boxType{};
  engine::Ref<GemPurchaseButton> gemButton;
  engine::Ref<engine::Button> openButton;  // costs no gems, or leaves the choice
  engine::Ref<engine::Label> openText;
  engine::Ref<engine::SceneObject> redDot;  // it costs nothing now
  engine::Ref<engine::SceneObject> hint;    // points at the first one

  static engine::FieldList<GachaBoxCard> Fields();
  static engine::HandlerList Handlers();

  void OnClickOpen();
  void OnClickGemOpen();
  void OnClickInfoBtn();

  void OnEnabled() override;

 private:
  engine::FrameTask Watch();
  void Refresh();
};

}  // namespace game

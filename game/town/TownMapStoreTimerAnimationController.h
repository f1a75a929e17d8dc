#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace game {

// The cash that waits in a store, and the ring around it that fills with it.
class TownMapStoreTimerAnimationController : public engine::Component {
 public:
  engine::Ref<engine::Ring> timerFill;
  engine::Ref<engine::Label> cashText;

  static engine::FieldList<TownMapStoreTimerAnimationController> Fields();

  void SetCashValue(int cash) { cashText->Text = std::to_string(cash); }
  void SetTimerFill(float fill) { timerFill->Value = fill; }
};

}  // namespace game

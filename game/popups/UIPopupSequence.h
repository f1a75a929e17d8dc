#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/ui/Rect.h"

namespace game {

// Lets the parts of a popup pop up one after another, each along a curve from nothing to its full size.
class UIPopupSequence : public engine::Component {
 public:
  engine::Curve _popupCurve{{0, 0, 0, 0}, {1, 1, 0, 0}};  // size over the part of the time that is over
  float _delayTimeToPlay = 0.5f;
  float _duration = 0.5f;
  float _interval = 0.25f;  // from the start of one to that of the next
  std::vector<engine::Ref<engine::Rect>> _popItems;

  static engine::FieldList<UIPopupSequence> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&UIPopupSequence::PlaySequence>(); }

  // Once more, from the first on. It plays by itself when the popup appears.
  void PlaySequence();

  void OnEnabled() override;

 private:
  engine::FrameTask C_PlaySequence();
  engine::FrameTask C_AnimateItem(engine::Ref<engine::Rect> item);
};

}  // namespace game

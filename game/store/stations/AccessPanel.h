#pragma once

#include "engine/base/Callback.h"
#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

// A pad that fills while the player stands on it, and then opens something.
class AccessPanel : public engine::Component {
 public:
  engine::Curve scaleUpCurve;                  // its size while it fills
  engine::Ref<engine::SceneObject> timerFill;  // shows how far it is, by its height
  float fillSeconds = 1;

  static engine::FieldList<AccessPanel> Fields();

  void SetCompleteEvent(engine::Callback<> event) { completeEvent = std::move(event); }
  void ScaleUp();
  void Reset();

 private:
  void Show(float filled, float size);
  // Nothing else may have opened before it is full.
  engine::FrameTask Fill();

  engine::TaskHandle scaleUpFrameTask;
  engine::Callback<> completeEvent;
};

}  // namespace game

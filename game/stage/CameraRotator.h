#pragma once

#include "engine/scene/Component.h"

namespace game {

// Turns a sign to whoever looks at it. Nothing in the game uses it yet.
class CameraRotator : public engine::Component {
 public:
  bool reverse = true;      // as the camera looks, the other way round
  bool isStatic = false;    // once when it comes into view, not all the time
  bool isScreenUI = false;  // once when it is switched on

  static engine::FieldList<CameraRotator> Fields();

  void RotateCamera();

  void OnEnabled() override;
  void OnBecameVisible() override;
  void OnBecameInvisible() override;

 private:
  engine::FrameTask Follow();

  engine::TaskHandle rotateCameraFrameTask;
};

}  // namespace game

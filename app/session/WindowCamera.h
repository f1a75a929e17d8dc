#pragma once

#include "engine/base/Object.h"
#include "engine/picture/Film.h"
#include "platform/AndroidRecorder.h"

namespace app {

// Films the game's window after each frame.
class WindowCamera : public platform::IScreenCamera, public engine::Object {
 public:
  explicit WindowCamera(const std::string& file);
  ~WindowCamera() override;

  void SetRunning(bool isRunning) override { isRunning_ = isRunning; }

 private:
  void Take();

  engine::Film film_;
  bool isRunning_ = true;
  bool isTaking_ = false;
  double seconds_ = 0;
};

}  // namespace app

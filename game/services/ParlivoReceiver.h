#pragma once

#include <functional>

#include "game/stage/MonoInstance.h"

namespace game {

// Hears the support chat on an object of its own, and sees the player come back from it.
class ParlivoReceiver : public MonoSingleton<ParlivoReceiver> {
 public:
  static engine::FieldList<ParlivoReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&ParlivoReceiver::OnStartShakeScreenshot>();
  }

  void OnOpenParlivo(std::function<void()> onCloseCallback) { onCloseCallback_ = std::move(onCloseCallback); }
  // He has shaken the device to report something: the chat wants to see what he sees.
  void OnStartShakeScreenshot(const std::string&);

  void OnCreated() override;
  void OnPause(bool isPaused) override;

 private:
  engine::FrameTask SendScreenshot();

  std::function<void()> onCloseCallback_;
};

}  // namespace game

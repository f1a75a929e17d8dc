#pragma once

#include "engine/scene/Component.h"
#include "framework/EnvironmentVariables.h"
#include "framework/EventCenter.h"

namespace framework {

class FlightHelper;

struct OnApplicationPauseEvent : IEventWithData {
  bool isPaused = false;
};
struct OnApplicationQuitEvent : IEvent {};
// One frame after the framework's services were made.
struct OnGlobalContextReadyEvent : IEvent {};

// The root object. It is made before the first scene, outlives all of them, and hosts whatever has to: frame
// tasks, and the receivers of messages from the device's plugins.
class GlobalContext : public engine::Component {
 public:
  // None before the boot has made it, and after the end of the run.
  static GlobalContext* Instance();
  static EnvironmentVariables& Environment();
  static FlightHelper& Flight();

  // True in all of the run in which the question was asked for the first time on this device.
  static bool IsFirstLaunch();
  // Whether the device has said yet that the application is not paused.
  static bool IsAppLaunched();
  // Still false while OnGlobalContextReadyEvent is delivered.
  static bool IsGlobalContextReady();
  static bool IsInBackground();

  // Plugins send their messages to the components of this object, by its name "CorvexReceiver".
  engine::SceneObject& ReceiverAnchor() const { return *receiverAnchor_; }

  // The boot calls this before the first scene.
  static void OnBeforeSceneLoadRuntimeMethod();

  static engine::FieldList<GlobalContext> Fields() { return {}; }

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool isPaused) override;
  void OnQuit() override;

 private:
  engine::FrameTask MakeServices();

  engine::SceneObject* receiverAnchor_ = nullptr;
};

}  // namespace framework

#pragma once

#include "core/TimeInterval.h"
#include "engine/base/Callback.h"

namespace engine {
class Scene;
}

namespace core {

class IFrameTaskRunner;

// The library's place in whatever scene is active, for those who are no components and yet want frames.
class ActiveScene {
 public:
  // The boot calls this before the first scene.
  static void RegisterActiveSceneListener();

  // What is asked for before the scene has had its first frame starts in the second one. Everything ends with
  // the scene.
  static IFrameTaskRunner& FrameTasks();

  // Whether there is such a scene. Without one, a frame counts as a sixtieth of a second.
  static bool IsPlaying();
  static bool IsQuitting();

  // These moments of each frame come before those of all components.
  static engine::CallbackList<>& OnUpdate();
  static engine::CallbackList<>& OnFixedUpdate();
  static engine::CallbackList<>& OnLateUpdate();

  // Since it was loaded; zero for a scene that wasn't.
  static TimeInterval GetSceneAge();
  static TimeInterval GetSceneAge(const engine::Scene& scene);
};

}  // namespace core

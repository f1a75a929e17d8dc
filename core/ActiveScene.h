#pragma once

#include <string_view>

#include "core/IFrameTaskRunner.h"
#include "core/TimeInterval.h"
#include "engine/base/Callback.h"

namespace engine {
class Scene;
}

namespace core {

// The library's place in whatever scene is active, for those who are no components and yet want frames.
class ActiveScene {
 public:
  // The boot calls this before the first scene.
  static void RegisterActiveSceneListener();

  // What is asked for before the scene has had its first frame starts in the second one. Everything ends with
  // the scene.
  static IFrameTaskRunner& FrameTasks();
  // The same by their older names.
  static void EnqueueFrameTask(engine::FrameTask task, TaskKey key = {}) {
    FrameTasks().Run(std::move(task), std::move(key));
  }
  static void CancelFrameTasksForContract(const TaskKey& contract) { FrameTasks().Halt(contract); }

  // Whether there is such a scene. Without one, a frame counts as a sixtieth of a second.
  static bool IsPlaying();
  static bool IsQuitting();

  // These moments of each frame come before those of all components.
  static engine::CallbackList<>& OnUpdate();
  static engine::CallbackList<>& OnFixedUpdate();
  static engine::CallbackList<>& OnLateUpdate();

  static engine::Scene& Scene();
  static engine::CallbackList<engine::Scene&>& OnActiveSceneChanged();
  static engine::CallbackList<engine::Scene&>& OnSceneUnloaded();

  // Since it was loaded; zero for a scene that wasn't.
  static TimeInterval GetSceneAge();
  static TimeInterval GetSceneAge(const engine::Scene& scene);
  static TimeInterval GetSceneAge(std::string_view sceneName);
};

}  // namespace core

#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "framework/Singleton.h"

namespace game {

// Frame tasks that go on while the screen that started them is switched off, but not when the store is left.
class SceneFrameTask : public framework::Singleton<SceneFrameTask> {
 public:
  static engine::TaskHandle StartFrameTask(engine::FrameTask routine);
  static void StopFrameTask(engine::TaskHandle& handle);

 protected:
  void Initialize() override;

 private:
  void OnEnterOverWorld();

  std::vector<engine::TaskHandle> frameTaskList;
};

}  // namespace game

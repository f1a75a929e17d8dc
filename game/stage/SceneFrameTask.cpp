#include "game/stage/SceneFrameTask.h"

#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/stage/StageEvents.h"

namespace game {

using framework::GlobalContext;
using framework::SceneObjectApi;

void SceneFrameTask::Initialize() {
  framework::EventCenter::RegisterEvent<OnEnterOverWorldEvent, &SceneFrameTask::OnEnterOverWorld>(this);
}

engine::TaskHandle SceneFrameTask::StartFrameTask(engine::FrameTask routine) {
  auto& tasks = Instance().frameTaskList;
  std::erase_if(tasks, [](const engine::TaskHandle& task) { return !task; });
  tasks.push_back(SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), std::move(routine)));
  return tasks.back();
}

void SceneFrameTask::StopFrameTask(engine::TaskHandle& handle) {
  std::erase(Instance().frameTaskList, handle);
  // At the end of the game the root may be gone before whoever stops his task, and all tasks with it.
  SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), handle, /*showContextNullWarning=*/false);
}

void SceneFrameTask::OnEnterOverWorld() {
  for (engine::TaskHandle& task : std::exchange(frameTaskList, {})) {
    SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), task);
  }
}

}  // namespace game

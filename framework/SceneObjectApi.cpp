/*
 * Starts and stops frame tasks on a scene object's component, at once, after a delay or as the
 * only one under a key. Tasks start only while the owner is active; otherwise the caller gets an
 * empty handle. For keyed tasks an entry in onceFrameTaskDict means that the key is taken:
 * StartSingleton makes it, and either RunOnce removes it at the end or BvStopSingletonFrameTask
 * does.
 */
#include "framework/SceneObjectApi.h"

#include <map>

#include "engine/base/PerRun.h"
#include "framework/BvDebug.h"

namespace framework {
namespace {

using engine::FrameTask;
using engine::TaskHandle;
using Context = SceneObjectApi::Context;

// The wrapper waits for the routine and clears the entry afterwards. They are separate tasks, so
// both handles are needed to stop them.
struct Once {
  TaskHandle wrapper;
  TaskHandle routine;
};
engine::PerRun<std::map<std::string, Once>> onceFrameTaskDict;

bool IsActive(const Context& context) {
  return context && context->Owner().IsActive();
}

engine::Wait Delay(float seconds, bool isRealtime) {
  return isRealtime ? engine::RealSeconds(seconds) : engine::Seconds(seconds);
}

// The parameters are taken by value because the coroutine outlives the call that starts it, and
// references could dangle after its first wait.
FrameTask RunOnce(Context context, FrameTask routine, std::string key) {
  context->StartTask((*onceFrameTaskDict)[key].routine, std::move(routine));
  // Looked up anew, since the routine may have removed its entry during its first step.
  const auto entry = onceFrameTaskDict->find(key);
  if (entry == onceFrameTaskDict->end()) co_return;  // it has stopped itself
  if (const TaskHandle running = entry->second.routine)
    co_await engine::Until([running] { return !running; });
  onceFrameTaskDict->erase(key);
}

FrameTask CallLater(float seconds, bool isRealtime, std::function<void()> action) {
  co_await Delay(seconds, isRealtime);
  if (action) action();
}

FrameTask CallAfterFrames(int count, std::function<void()> callback) {
  // A count of 2 waits for two frames. With 0 or less the callback runs without any wait.
  for (; count > 0; --count) co_await engine::NextFrame();
  if (callback) callback();
}

FrameTask DestroyLater(Context context, float seconds, bool isRealtime) {
  co_await Delay(seconds, isRealtime);
  context->Owner().Destroy();
}

}  // namespace

TaskHandle SceneObjectApi::BvStartFrameTask(const Context& context, FrameTask routine,
                                            bool showInactiveWarning) {
  TaskHandle handle;
  BvStartFrameTask(handle, context, std::move(routine), showInactiveWarning);
  return handle;
}

void SceneObjectApi::BvStartFrameTask(TaskHandle& handle, const Context& context, FrameTask routine,
                                      bool showInactiveWarning) {
  // Emptied first, so that a caller never keeps an old handle when nothing is started.
  handle = {};
  if (!context) {
    BvDebug::LogError("BvStartFrameTask: context=null");
  } else if (IsActive(context)) {
    context->StartTask(handle, std::move(routine));
  } else if (showInactiveWarning) {
    BvDebug::LogWarning("BvStartFrameTask: sceneObject.activeInHierarchy=false,sceneObjectName=" +
                        context->Owner().Name);
  }
}

void SceneObjectApi::BvStopFrameTask(const Context& context, TaskHandle& handle,
                                     bool showContextNullWarning) {
  // The context only decides whether to stop: without one the task goes on and the handle stays as
  // it is.
  if (context) {
    engine::Component::StopTask(handle);
  } else if (showContextNullWarning) {
    BvDebug::LogWarning("#BvStopFrameTask: context=null");
  }
}

void SceneObjectApi::StartSingleton(const Context& context, FrameTask routine, const std::string& key,
                                    bool showInactiveWarning) {
  // The running task wins, and the new routine is dropped without having run.
  if (onceFrameTaskDict->contains(key)) {
    BvDebug::LogWarning(
        "BvStartFrameTaskOnce: Now is running BvStartFrameTaskOnce or state not clear,sceneObjectName=" +
        context->Owner().Name);
    return;
  }
  (*onceFrameTaskDict)[key] = {};
  const TaskHandle wrapper =
      BvStartFrameTask(context, RunOnce(context, std::move(routine), key), showInactiveWarning);
  // A short routine may be over by now and its entry gone. Using [] here would make a new entry
  // and block the key.
  if (const auto entry = onceFrameTaskDict->find(key); entry != onceFrameTaskDict->end()) {
    entry->second.wrapper = wrapper;
  }
}

void SceneObjectApi::BvStopSingletonFrameTask(const Context& context, std::string& key) {
  const auto entry = onceFrameTaskDict->find(key);
  if (entry == onceFrameTaskDict->end()) return;
  Once once = entry->second;
  BvStopFrameTask(context, once.wrapper);
  BvStopFrameTask(context, once.routine);
  // The stopped wrapper no longer gets to its own erase, so the key is freed here.
  onceFrameTaskDict->erase(key);
  // This empties the caller's own string, but only if something was found under it.
  key.clear();
}

TaskHandle SceneObjectApi::DelayCallback(const Context& context, float delayTime,
                                         std::function<void()> action, bool IsRealtime) {
  // The action is dropped silently, neither run at once nor kept for later.
  if (!IsActive(context)) return {};
  return context->StartTask(CallLater(delayTime, IsRealtime, std::move(action)));
}

TaskHandle SceneObjectApi::DelayFrame(const Context& context, int frameCount,
                                      std::function<void()> callback) {
  if (!IsActive(context)) return {};
  return context->StartTask(CallAfterFrames(frameCount, std::move(callback)));
}

TaskHandle SceneObjectApi::DelayDestroy(const Context& context, float delayTime, bool IsRealtime) {
  if (IsActive(context)) return context->StartTask(DestroyLater(context, delayTime, IsRealtime));
  // An inactive object can't run the waiting task, so it is destroyed at once, without the delay.
  if (context) context->Owner().Destroy();
  return {};
}

}  // namespace framework

#pragma once

#include <string>

#include "engine/base/Object.h"
#include "engine/base/Type.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/FrameTask.h"

namespace engine {

class Body;
class SceneObject;

// A piece of behaviour on a scene object. What a moment means to it, it says by overriding that moment's
// operation; all of them run on the main thread.
class Component : public Object {
 public:
  ~Component() override;

  SceneObject& Owner() const { return *owner_; }
  const ComponentType& GetType() const { return *type_; }

  // Another component of the same object, by its class, a base or an interface; none when there is none.
  template <class T>
  T* Find() const;

  bool IsEnabled() const { return isEnabled_; }
  void SetEnabled(bool isEnabled);
  // Enabled, on an object that is active in the hierarchy.
  bool IsRunning() const { return isRunning_; }

  // Runs the task to its first wait inside the call, and fills the handle before that. It ends with this
  // component, or when its object is switched off. On an inactive object nothing starts: the handle is empty.
  // A task that the handle held before goes on.
  TaskHandle StartTask(FrameTask task);
  void StartTask(TaskHandle& handle, FrameTask task);
  // Stops the task, if it still runs, and empties the handle.
  static void StopTask(TaskHandle& handle);
  void StopAllTasks();

  // Calls an operation that the class lists in Handlers(); false when it has none of that name.
  bool Call(std::string_view handler, const std::string& argument = {});

  static FieldList<Component> Fields() { return {}; }
  static HandlerList Handlers() { return {}; }

  // Once, inside the call that makes the object or first activates it.
  virtual void OnCreated() {}
  // Whenever it begins to run, also right after it was created.
  virtual void OnEnabled() {}
  // Once, before its first frame.
  virtual void OnStart() {}
  virtual void OnFixedUpdate() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  // In each frame that somebody may see, after the others: for what only eyes need.
  virtual void OnSeen() {}
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}

  virtual void OnPause(bool /*isPaused*/) {}
  virtual void OnFocus(bool /*hasFocus*/) {}
  virtual void OnQuit() {}

  // An area on this object was entered or left by somebody.
  virtual void OnAreaEntered(Body& /*visitor*/) {}
  virtual void OnAreaLeft(Body& /*visitor*/) {}
  // A picture on this object came into the view of a camera, or went out of it.
  virtual void OnBecameVisible() {}
  virtual void OnBecameInvisible() {}

 private:
  friend class SceneObject;
  friend class World;

  void Create();
  void Run();
  void Halt();
  void Destroy();

  SceneObject* owner_ = nullptr;
  const ComponentType* type_ = nullptr;
  bool isEnabled_ = true;
  bool isCreated_ = false;
  bool isRunning_ = false;
  bool isStarted_ = false;
  bool isDestroyed_ = false;
  bool hasHadTasks_ = false;
  uint64_t turn_ = 0;  // in the order in which all of them began to run
};

}  // namespace engine

#include "engine/scene/SceneObject.h"

namespace engine {

template <class T>
T* Component::Find() const {
  return owner_->template Find<T>();
}

}  // namespace engine

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/FrameTask.h"
#include "engine/scene/Scene.h"

namespace engine {

class Blueprint;

enum class SceneMode { Single = 0, Additive = 1 };

// A scene on its way. A frame task can wait for it.
class SceneLoad : public Object, public IRoutine {
 public:
  SceneLoad(std::string name, SceneMode mode, bool isActivated)
      : Name(std::move(name)), Mode(mode), isActivated_(isActivated) {}

  const std::string Name;
  const SceneMode Mode;

  // Read and checked; a load that waits for its activation is ready, not done.
  bool IsReady() const { return blueprint_ != nullptr || IsDone(); }
  bool IsDone() const { return isDone_; }
  bool Succeeded() const { return isDone_ && failure_.empty(); }
  const std::string& Failure() const { return failure_; }
  void Activate() { isActivated_ = true; }
  // Called once, also when the load failed.
  CallbackList<SceneLoad&>& OnDone() { return onDone_; }

  bool Step() override { return !isDone_; }

 private:
  friend class Scenes;

  std::shared_ptr<const Blueprint> blueprint_;
  std::string failure_;
  bool isActivated_;
  bool isDone_ = false;
  CallbackList<SceneLoad&> onDone_;
};

// The loaded scenes. Loads are carried out at the end of a frame, never inside the request.
class Scenes {
 public:
  static Scene& Active();
  static void SetActive(Scene& scene);
  // Holds the objects that survive scene loads.
  static Scene& Lasting();
  static const std::vector<Scene*>& All();
  static Scene* Find(std::string_view name);

  // A single scene takes the place of all others: they are destroyed completely before its first created
  // step. Without `activates` it waits for SceneLoad::Activate.
  static std::shared_ptr<SceneLoad> Load(const std::string& name, SceneMode mode = SceneMode::Single,
                                         bool activates = true);
  static void Unload(Scene& scene);
  // An empty scene of that name, for objects made by code.
  static Scene& Add(const std::string& name);

  static CallbackList<Scene*, Scene*>& OnActiveChanged();  // previous, next
  static CallbackList<Scene&, SceneMode>& OnLoaded();      // between its created and its start steps
  static CallbackList<Scene&>& OnUnloaded();

  // Carries out what was asked for; the loop calls it.
  static void Step();
  // Destroys everything, the lasting objects last.
  static void CloseAll();

 private:
  static void Prepare(SceneLoad& load);
  static void Fail(SceneLoad& load, const std::exception& error);
  static void Enter(SceneLoad& load);
  static void Close(Scene& scene);
};

}  // namespace engine

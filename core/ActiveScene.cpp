/*
 * Keeps one host component in the active scene and passes its moments, and a runner for frame
 * tasks, on to code outside any component. Once the listeners are registered, a change of the
 * active scene makes sure that the host exists and moves it there. Tasks wait in a buffer while
 * there is no runner; SetUpRunner then hands them over. The namespace's functions and the static
 * methods share one State.
 */
#include "core/ActiveScene.h"

#include "core/FrameTaskRunner.h"
#include "core/HashMap.h"
#include "core/TomponentSingleton.h"
#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"

namespace core {
namespace {

struct State {
  bool isQuitting = false;
  // Also takes what is asked for while the host is disabled.
  FrameTaskRunnerBuffer buffer;
  engine::Ref<FrameTaskRunner> runner;  // none until the scene has had its first frame
  engine::CallbackList<> onUpdate;
  engine::CallbackList<> onFixedUpdate;
  engine::CallbackList<> onLateUpdate;
  engine::CallbackList<engine::Scene&> onActiveSceneChanged;
  engine::CallbackList<engine::Scene&> onSceneUnloaded;
  // The real time at which each scene was loaded; the entry goes when the scene is unloaded.
  HashMap<engine::Object::Id, engine::TimeSpan> sceneBirths;
};
engine::PerRun<State> state;

// Comes before all components.
class Host : public TomponentSingleton<Host> {
 public:
  static constexpr int kOrder = -1337;

  void OnCreated() override { Owner().Name = "[ActiveScene]"; }
  void OnEnabled() override {
    TomponentSingleton::OnEnabled();
    if (wasDisabled_) SetUpRunner();
  }
  void OnStart() override { StartTask(SetUpLater()); }
  void OnUpdate() override { state->onUpdate(); }
  void OnFixedUpdate() override { state->onFixedUpdate(); }
  void OnLateUpdate() override { state->onLateUpdate(); }
  void OnDisabled() override {
    wasDisabled_ = true;
    TomponentSingleton::OnDisabled();
    // Only the reference goes; from here on FrameTasks gives the buffer.
    state->runner = {};
  }
  void OnQuit() override { state->isQuitting = true; }

 private:
  engine::FrameTask SetUpLater() {
    co_await engine::NextFrame();
    SetUpRunner();
  }
  void SetUpRunner() {
    // A host that was switched off and on again may still have its runner, which is then used once
    // more.
    FrameTaskRunner* runner = Find<FrameTaskRunner>();
    // Set before the buffer is emptied: tasks start during the move, and what they ask for in turn
    // should go to the runner.
    state->runner = runner ? runner : &Owner().Add<FrameTaskRunner>();
    state->buffer.MoveTo(*state->runner);
  }

  // Tells the first enabling, after which OnStart sets up the runner a frame later, from a later
  // one, when it is done at once.
  bool wasDisabled_ = false;
};

void MoveHost(engine::Scene*, engine::Scene* next) {
  // Comes before the listeners are told, so that they find the host in the new scene.
  Host::Guarantee().Owner().MoveTo(*next);
  state->onActiveSceneChanged(*next);
}

void OnSceneBirth(engine::Scene& scene, engine::SceneMode) {
  state->sceneBirths.OverMap(scene.GetId(), engine::Clock::RealTime());
}

void OnSceneDeath(engine::Scene& scene) {
  // Listeners to the unloading already get an age of zero for this scene.
  state->sceneBirths.Unmap(scene.GetId());
  state->onSceneUnloaded(scene);
}

}  // namespace

void ActiveScene::RegisterActiveSceneListener() {
  using engine::Callback;
  using engine::Scene;
  engine::Scenes::OnActiveChanged() += Callback<Scene*, Scene*>::To<&MoveHost>();
  engine::Scenes::OnLoaded() += Callback<Scene&, engine::SceneMode>::To<&OnSceneBirth>();
  engine::Scenes::OnUnloaded() += Callback<Scene&>::To<&OnSceneDeath>();
}

// Gives the runner or the buffer, whichever serves at the moment, so ask anew instead of keeping
// the reference.
IFrameTaskRunner& ActiveScene::FrameTasks() {
  if (state->runner) return *state->runner;
  return state->buffer;
}

bool ActiveScene::IsPlaying() {
  return !IsQuitting() && Host::Current();
}
bool ActiveScene::IsQuitting() {
  return state->isQuitting;
}

engine::CallbackList<>& ActiveScene::OnUpdate() {
  return state->onUpdate;
}
engine::CallbackList<>& ActiveScene::OnFixedUpdate() {
  return state->onFixedUpdate;
}
engine::CallbackList<>& ActiveScene::OnLateUpdate() {
  return state->onLateUpdate;
}

engine::Scene& ActiveScene::Scene() {
  return engine::Scenes::Active();
}
engine::CallbackList<engine::Scene&>& ActiveScene::OnActiveSceneChanged() {
  return state->onActiveSceneChanged;
}
engine::CallbackList<engine::Scene&>& ActiveScene::OnSceneUnloaded() {
  return state->onSceneUnloaded;
}

TimeInterval ActiveScene::GetSceneAge() {
  return GetSceneAge(Scene());
}

TimeInterval ActiveScene::GetSceneAge(std::string_view sceneName) {
  const engine::Scene* scene = engine::Scenes::Find(sceneName);
  return scene ? GetSceneAge(*scene) : TimeInterval::Zero;
}

TimeInterval ActiveScene::GetSceneAge(const engine::Scene& scene) {
  const engine::TimeSpan* birth = state->sceneBirths.FindRef(scene.GetId());
  return birth ? TimeInterval(engine::Clock::RealTime() - *birth) : TimeInterval::Zero;
}

}  // namespace core

/*
 * Load and Unload only queue what is asked for, and Step carries it out: first the unloads, then
 * the reading of blueprints, then a share of the Workshop's work, and last the entering of
 * activated loads. All of it works on one shared State, in which `scenes` owns the scenes and
 * `all` lists the same ones as plain pointers. Add puts a scene into both and Close takes it out
 * of both, so neither list may be changed alone.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "engine/scene/ReadAhead.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Workshop.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

struct State {
  std::vector<std::unique_ptr<Scene>> scenes;
  std::vector<Scene*> all;
  Scene* active = nullptr;
  Scene* lasting = nullptr;
  std::vector<std::shared_ptr<SceneLoad>> loads;
  std::vector<Ref<Scene>> unloads;
  CallbackList<Scene*, Scene*> onActiveChanged;
  CallbackList<Scene&, SceneMode> onLoaded;
  CallbackList<Scene&> onUnloaded;
};

PerRun<State> state;

}  // namespace

CallbackList<Scene*, Scene*>& Scenes::OnActiveChanged() {
  return state->onActiveChanged;
}
CallbackList<Scene&, SceneMode>& Scenes::OnLoaded() {
  return state->onLoaded;
}
CallbackList<Scene&>& Scenes::OnUnloaded() {
  return state->onUnloaded;
}
const std::vector<Scene*>& Scenes::All() {
  return state->all;
}

Scene& Scenes::Add(const std::string& name) {
  state->scenes.push_back(std::make_unique<Scene>(name));
  state->all.push_back(state->scenes.back().get());
  state->all.back()->isLoaded_ = true;
  return *state->all.back();
}

// Until the first scene is loaded, whatever is made stands in an empty one.
Scene& Scenes::Active() {
  if (!state->active) state->active = &Add("");
  return *state->active;
}

Scene& Scenes::Lasting() {
  if (!state->lasting) state->lasting = &Add("Lasting");
  return *state->lasting;
}

void Scenes::SetActive(Scene& scene) {
  // A scene that is no longer listed is ignored, as is the one that is active already, so
  // listeners hear only of real changes.
  if (state->active == &scene || std::ranges::count(state->all, &scene) == 0) return;
  Scene* previous = std::exchange(state->active, &scene);
  state->onActiveChanged.Notify(previous, &scene);
}

Scene* Scenes::Find(std::string_view name) {
  const auto found =
      std::ranges::find_if(state->all, [&](const Scene* scene) { return scene->Name == name; });
  return found == state->all.end() ? nullptr : *found;
}

std::shared_ptr<SceneLoad> Scenes::Load(const std::string& name, SceneMode mode, bool activates) {
  state->loads.push_back(std::make_shared<SceneLoad>(name, mode, activates));
  return state->loads.back();
}

void Scenes::Unload(Scene& scene) {
  state->unloads.emplace_back(&scene);
}

void Scenes::Step() {
  // The list is taken out first: an unload asked for by a destroyed step waits for the next Step.
  // A scene asked for twice is closed once, since Close clears isLoaded_.
  for (const Ref<Scene>& scene : std::exchange(state->unloads, {})) {
    if (scene && scene->isLoaded_) Close(*scene);
  }
  for (const auto& load : std::vector(state->loads)) {
    if (!load->IsReady()) Prepare(*load);
  }
  const bool isAnyAwaited =
      std::ranges::any_of(state->loads, [](const auto& load) { return load->isActivated_; });
  if (!isAnyAwaited) ReadAhead::Step();
  Workshop::Step();
  // A copy, because created steps and listeners may call Load, and finished loads are erased on
  // the way. It also keeps each load alive until its OnDone has been told.
  for (const auto& load : std::vector(state->loads)) {
    // The nameless scene that Active makes counts as none, so the first real scene enters even
    // while the Workshop still has work.
    const bool isFirst = !state->active || state->active->Name.empty();  // nobody sees a frame before it
    if (load->blueprint_ && load->isActivated_ && (isFirst || Workshop::IsIdle())) Enter(*load);
    if (!load->IsDone()) continue;
    std::erase(state->loads, load);
    load->OnDone().Notify(*load);
  }
}

void Scenes::Fail(SceneLoad& load, const std::exception& error) {
  load.failure_ = error.what();
  // Done as well as failed, so that Step still takes the load off the list and tells OnDone.
  load.isDone_ = true;
  Log::Error(load.failure_);
}

void Scenes::Prepare(SceneLoad& load) {
  try {
    load.blueprint_ = Blueprint::Get("scenes/" + load.Name + ".scene");
  } catch (const ContentError& error) {
    Fail(load, error);
  }
}

void Scenes::Enter(SceneLoad& load) {
  const bool isSingle = load.Mode == SceneMode::Single;
  Scene* previous = state->active;
  // Close may let go of the previous scene, so from here on the plain pointer is only compared
  // with null, and listeners get what the Ref gives.
  const Ref<Scene> closed = previous;
  if (isSingle) {
    for (Scene* scene : std::vector(state->all)) {
      if (scene != state->lasting) Close(*scene);
    }
  }
  Scene& scene = Add(load.Name);
  scene.isLoaded_ = false;
  // Set without telling anybody yet; listeners hear of it below, when the objects are in place. An
  // additive scene becomes active here only if there was none.
  if (isSingle || !previous) state->active = &scene;
  try {
    load.blueprint_->PlaceIn(scene);
  } catch (const ContentError& error) {
    Fail(load, error);
  }
  load.blueprint_.reset();
  scene.isLoaded_ = true;
  load.isDone_ = true;
  // If a created step has made another scene active, SetActive has told the listeners already.
  if (state->active == &scene) state->onActiveChanged.Notify(closed.Get(), &scene);
  state->onLoaded.Notify(scene, load.Mode);
}

void Scenes::Close(Scene& scene) {
  scene.isLoaded_ = false;
  // Destroyed steps may leave new objects behind; they go with the scene.
  while (!scene.roots_.empty()) scene.roots_.front()->DestroyNow();
  // Listeners still find the scene in the list, but without its objects.
  state->onUnloaded.Notify(scene);
  std::erase(state->all, &scene);
  if (state->active == &scene) state->active = nullptr;
  if (state->lasting == &scene) state->lasting = nullptr;
  // Looked up only now, since the steps and listeners above may have added scenes and moved the
  // vector.
  const auto owned =
      std::ranges::find_if(state->scenes, [&](const auto& held) { return held.get() == &scene; });
  World::Bury(owned->release());
  state->scenes.erase(owned);
}

void Scenes::CloseAll() {
  state->loads.clear();
  for (Scene* scene : std::vector(state->all)) {
    if (scene != state->lasting) Close(*scene);
  }
  // Destroyed steps may make new scenes, so this goes on until none is left. The newest goes
  // first.
  while (!state->all.empty()) {
    Close(*state->all.back());
    World::CarryOutDestruction();
  }
}

}  // namespace engine

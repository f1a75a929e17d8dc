/*
 * Loads scenes beside the present ones and, if asked, makes the new one active or puts it in the
 * active one's place. AddActiveScene and LoadScene share Load, which keeps the running load in
 * current and differs only in the callback run when it is done. AddScene goes past current, so it
 * neither blocks the others nor is refused.
 */
#include "core/SceneLord.h"

#include "core/Tonsole.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"

namespace core {
namespace {

using engine::SceneLoad;
using engine::Scenes;

engine::PerRun<std::shared_ptr<SceneLoad>> current;

void Activate(SceneLoad& load) {
  // After a failed load the active scene stays as it is.
  if (engine::Scene* scene = load.Succeeded() ? Scenes::Find(load.Name) : nullptr) Scenes::SetActive(*scene);
}

void Replace(SceneLoad& load) {
  // Has to be taken before Activate changes it. If nothing else became active, the old scene isn't
  // unloaded.
  engine::Scene& last = Scenes::Active();
  Activate(load);
  if (&last != &Scenes::Active()) Scenes::Unload(last);
}

void Load(const std::string& name, const engine::Callback<SceneLoad&>& then) {
  const SceneLoad* present = current->get();
  if (present && !present->IsDone()) {
    // The same scene is on its way already, so this is no error; the callback of the first request
    // stands and the new one is dropped.
    if (present->Name == name) return;
    Tonsole::WarnOnce(engine::Format("Already loading scene #{0}, can't queue another one!", present->Name));
    return;
  }
  *current = Scenes::Load(name, engine::SceneMode::Additive);
  (*current)->OnDone() += then;
}

}  // namespace

void SceneLord::AppQuit() {
  engine::Frame::Quit();
}

void SceneLord::AddScene(const std::string& name) {
  Scenes::Load(name, engine::SceneMode::Additive);
}

void SceneLord::AddActiveScene(const std::string& name) {
  Load(name, engine::Callback<SceneLoad&>::To<&Activate>());
}

void SceneLord::LoadScene(const std::string& name) {
  Load(name, engine::Callback<SceneLoad&>::To<&Replace>());
}

}  // namespace core

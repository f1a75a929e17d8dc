/*
 * Places copies of templates for components and passes their debug messages on to the log.
 */
#include "core/Tomponent.h"

#include "core/Tonsole.h"
#include "engine/scene/Blueprint.h"

namespace core {

engine::SceneObject* Tomponent::SpawnLocal(const engine::Blueprint* original) const {
  if (!original) return nullptr;
  return &original->Copy(nullptr, [this](engine::SceneObject& copy) {
    // The template's position is dropped, while its rotation is kept, relative to this object's.
    copy.SetPose({Owner().Position(), Owner().Rotation() * copy.Rotation()});
  });
}

engine::SceneObject* Tomponent::SpawnWorld(const engine::Blueprint* original) {
  return original ? &original->Copy() : nullptr;
}

// With NDEBUG the body is empty and the parameter unused.
void Tomponent::DebugLog([[maybe_unused]] std::string_view message) const {
#ifndef NDEBUG
  Tonsole::Log(message, this);
#endif
}

}  // namespace core

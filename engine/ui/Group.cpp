/*
 * Hands opacity and touch blocking down through the layout scope, but answers interactability by
 * walking up the parents.
 */
#include "engine/ui/Group.h"

namespace engine {
namespace {

const Registered<Group> registeredGroup;

}  // namespace

bool Group::IsInteractable(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    const auto* group = at->Find<Group>();
    if (group && group->IsRunning() && !group->Interactable) return false;
  }
  return true;
}

void Group::Enter(RectScope& scope) {
  // Nested groups multiply: 0.5 within 0.5 leaves 0.25.
  scope.opacity *= Alpha;
  scope.takesTouches = scope.takesTouches && BlocksTouches;
}

}  // namespace engine

/*
 * Hands an object's template reference back to the load manager when that object is destroyed, if
 * one is set.
 */
#include "game/stage/DynamicLoadObject.h"

#include "game/stage/AddressableLoadManager.h"

namespace game {
namespace {

const engine::Registered<DynamicLoadObject> registeredDynamicLoadObject;

}  // namespace

void DynamicLoadObject::OnDestroyed() {
  if (objRef) AddressableLoadManager::Instance().ReleaseSceneObject(objRef);
}

}  // namespace game

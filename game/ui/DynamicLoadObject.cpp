/*
 * Gives the object it holds back to the load manager when it is destroyed itself.
 */
#include "game/ui/DynamicLoadObject.h"

#include "game/shell/AddressableLoadManager.h"

namespace game {
namespace {

const engine::Registered<DynamicLoadObject> registered;

}  // namespace

void DynamicLoadObject::OnDestroyed() {
  if (objRef) AddressableLoadManager::Instance().ReleaseSceneObject(objRef);
}

}  // namespace game

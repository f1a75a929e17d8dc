/*
 * Both lifecycle hooks are empty, so start and destruction change nothing.
 */
#include "game/store/ResourceSign.h"

namespace game {

void ResourceSign::OnStart() {}
void ResourceSign::OnDestroyed() {}

}  // namespace game

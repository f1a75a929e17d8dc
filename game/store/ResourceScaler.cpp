/*
 * The enable hook has an empty body, so enabling changes nothing.
 */
#include "game/store/ResourceScaler.h"

namespace game {

void ResourceScaler::OnEnabled() {}

}  // namespace game

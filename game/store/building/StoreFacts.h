#pragma once

#include "engine/base/Object.h"

namespace game {

// What a script may ask of a store, as long as `store` is there: how many customers are in it, how long the
// most patient of them has waited, and where the money is.
void AddStoreFacts(const engine::Object& store);

}  // namespace game
